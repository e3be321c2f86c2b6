#pragma once

#include "frame/dialects/DialectParser.h"

/** The parser object for MySQL. */
class ZerudParserMySQL final : public DialectParser {
public:
    ZerudParserMySQL();
};
