#pragma once

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/Oracle/ProgramUnit.h"
#include "SQLSplitter/Oracle/SlashOwner.h"
#include "SQLSplitter/StateHistory.h"

class ZerudSplitterOracle final : public DialectSplitter<ProgramUnit> {
public:
    ZerudSplitterOracle() : DialectSplitter(ConnOracle) {}

    /** Takes the word that the lexer has matched, with the line of text or the string that it may start. */
    void checkKeyword(pANTLR3_LEXER lexer);

    /** Takes the quote that the lexer has matched, with the string or name that it opens. */
    void checkQuote(pANTLR3_LEXER lexer);

    /** Takes a semicolon; true when the statement goes on after it. */
    bool holdsDelimiter(std::string_view ahead);

    /** Whether the slash or full stop that the lexer has matched is alone on its line and ends a statement. */
    bool endsAtSlash(pANTLR3_LEXER lexer);

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;

    StateHistory<SlashOwner> slashOwner;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterOracle>(LEXER)
