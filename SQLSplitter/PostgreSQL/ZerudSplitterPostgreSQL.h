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

/** Whether the token is alone on its line and ends a unit of PL/SQL. */
bool endsUnit(pANTLR3_LEXER lexer);

/** Ends the token, a backslash, with its line if that is a command for the client: \connect sales. */
bool takeClientLine(pANTLR3_LEXER lexer);

/** Ends the token behind a string in which a backslash takes the next character with it. */
void skipEscapedString(pANTLR3_LEXER lexer);
