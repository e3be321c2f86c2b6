#pragma once

#include <optional>
#include <string>

#include "frame/dialects/DialectParser.h"

/** The parser object of a dialect that writes the bodies of its routines as strings, in dollar quotes or plain ones. */
class QuotedBodyParser : public DialectParser {
public:
    void setDollarTag(const char *tag) override;
    const char *getDollarTag() const override;

    bool parse(const char *sql, uint64_t length, bool setStart) override;
    using DialectParser::parse;

protected:
    using DialectParser::DialectParser;

private:
    std::optional<std::string> dollarTag;
};
