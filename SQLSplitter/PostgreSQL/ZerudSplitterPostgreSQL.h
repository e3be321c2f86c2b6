#pragma once

#include <optional>

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/PostgreSQL/InnerStatements.h"
#include "SQLSplitter/StateHistory.h"

class ZerudSplitterPostgreSQL final : public DialectSplitter<InnerStatements> {
public:
    ZerudSplitterPostgreSQL() : DialectSplitter(ConnPostgreSQL) {}

    /** Takes a semicolon; true when the statement goes on after it. */
    bool holdsDelimiter(std::string_view ahead);

    /** Whether the slash or full stop that the lexer has matched is alone on its line and ends a statement. */
    bool endsAtSlash(pANTLR3_LEXER lexer);

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;

    /**
     * The index of the statement that is the start of a unit if a slash line follows. Without one, BEGIN SELECT 1; is a
     * transaction whose semicolon is missing.
     */
    StateHistory<std::optional<size_t>> firstUnit;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterPostgreSQL>(LEXER)

/** Ends the token, an opening quote, after its string in which a backslash takes the next character with it. */
void skipEscapedString(pANTLR3_LEXER lexer);
