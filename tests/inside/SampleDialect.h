#pragma once

#include "frame/dialects/QuotedBodyParser.h"

/**
 * The least that a dialect with quoted bodies is. Its text is either MySQL or a row of functions without anything
 * between them: each is an F, a blank and a string with its body, and has the parameter p.
 */
class SampleDialect final : public QuotedBodyParser {
public:
    SampleDialect();
    using QuotedBodyParser::getTokenStream;

private:
    std::unique_ptr<QuotedBodyParser> newNestedParser() const override { return std::make_unique<SampleDialect>(); }
};
