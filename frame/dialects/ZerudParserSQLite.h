#pragma once

#include "frame/dialects/DialectParser.h"

/** The parser object for SQLite. */
class ZerudParserSQLite final : public DialectParser {
public:
    ZerudParserSQLite();
};
