#pragma once

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/Oracle/ProgramUnit.h"

class ZerudSplitterOracle final : public DialectSplitter<ProgramUnit> {
public:
    ZerudSplitterOracle() : DialectSplitter(ConnOracle) {}

    /** Takes the word that the lexer has matched, with the line of text or the string that it may start. */
    void checkKeyword(pANTLR3_LEXER lexer);

    /** Whether the slash or full stop that the lexer has matched is alone on its line and ends a statement. */
    bool endsAtSlash(pANTLR3_LEXER lexer) const;

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterOracle>(LEXER)
