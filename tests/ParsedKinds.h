#pragma once

#include <memory>
#include <vector>

#include "frame/ZerudParser.h"

/** Creates a parser for a recent server version. Returns null for a server kind that has no parser. */
inline std::unique_ptr<ZerudParser> newRecentParser(ConnType kind) {
    std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(kind));
    if (parser != nullptr)
        parser->setVersion(190000);
    return parser;
}

/** The server kinds that have a parser. */
inline std::vector<ConnType> parsedKinds() {
    std::vector<ConnType> kinds;
    for (int kind = ConnMySQL; kind <= ConnSnowflake; ++kind) {
        std::unique_ptr<ZerudParser> parser = newRecentParser(static_cast<ConnType>(kind));
        if (parser != nullptr && parser->parse("SELECT a FROM t"))
            kinds.push_back(static_cast<ConnType>(kind));
    }
    return kinds;
}
