#pragma once

#include "frame/dialects/DialectParser.h"

/** The parser object for SQL Server. */
class ZerudParserMSSQL final : public DialectParser {
public:
    ZerudParserMSSQL();
};
