#pragma once

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/PostgreSQL/InnerStatements.h"

class ZerudSplitterPostgreSQL final : public DialectSplitter<InnerStatements> {
public:
    ZerudSplitterPostgreSQL() : DialectSplitter(ConnPostgreSQL) {}

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterPostgreSQL>(LEXER)

/** Ends the token, an opening quote, behind its string in which a backslash takes the next character with it. */
void skipEscapedString(pANTLR3_LEXER lexer);
