#pragma once

#include <memory>
#include <vector>

#include "frame/ZerudParser.h"

/** A parser object for a recent server; null for a kind that has none. */
inline std::unique_ptr<ZerudParser> newRecentParser(ConnType kind) {
    std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(kind));
    if (parser != nullptr)
        parser->setVersion(190000);
    return parser;
}

/** The kinds of server that have a grammar. */
inline std::vector<ConnType> parsedKinds() {
    std::vector<ConnType> kinds;
    for (int kind = ConnMySQL; kind <= ConnSnowflake; ++kind) {
        std::unique_ptr<ZerudParser> parser = newRecentParser(static_cast<ConnType>(kind));
        if (parser != nullptr && parser->parse("SELECT a FROM t"))
            kinds.push_back(static_cast<ConnType>(kind));
    }
    return kinds;
}
