#pragma once

#include <optional>

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/PostgreSQL/InnerStatements.h"
#include "SQLSplitter/StateHistory.h"

class ZerudSplitterPostgreSQL final : public DialectSplitter<InnerStatements> {
public:
    ZerudSplitterPostgreSQL() : DialectSplitter(ConnPostgreSQL) {}

    /** Processes a semicolon, given the text after it. Returns true if the statement continues. */
    bool continuesAfterDelimiter(std::string_view ahead);

    /** Processes the slash or period that the lexer has matched. Returns true if it ends a statement. */
    bool endsAtSlash(pANTLR3_LEXER lexer);

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;

    /**
     * The index of the statement that becomes the start of a unit if a slash line follows. Without a slash line, `BEGIN
     * SELECT 1;` starts a transaction and is missing the semicolon after BEGIN.
     */
    StateHistory<std::optional<size_t>> firstUnit;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterPostgreSQL>(LEXER)

/** Extends the token, the opening quote of an E'...' string, to the end of the string, honouring backslash escapes. */
void skipEscapedString(pANTLR3_LEXER lexer);
