#pragma once

#include "frame/dialects/QuotedBodyParser.h"

/** The parser object for Snowflake. */
class ZerudParserSnowflake final : public QuotedBodyParser {
public:
    ZerudParserSnowflake();
};
