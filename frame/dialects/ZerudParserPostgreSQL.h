#pragma once

#include "frame/dialects/QuotedBodyParser.h"

/** The parser object for PostgreSQL. It has two extra word lists, which say what is allowed as a function name. */
class ZerudParserPostgreSQL final : public QuotedBodyParser {
public:
    ZerudParserPostgreSQL();

    void setVersion(int32_t version) override;
    const std::vector<const char *> &getReservedWordsForFunc() const override { return reservedWordsForFunc; }
    const std::vector<const char *> &getNonReservedWordsNotForFunc() const override {
        return nonReservedWordsNotForFunc;
    }

private:
    std::vector<const char *> reservedWordsForFunc;
    std::vector<const char *> nonReservedWordsNotForFunc;
};
