#pragma once

#include "frame/dialects/DialectParser.h"

/** The parser object for Oracle. */
class ZerudParserOracle final : public DialectParser {
public:
    ZerudParserOracle();
};
