#pragma once

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/MSSQL/BatchStatement.h"

class ZerudSplitterMSSQL final : public DialectSplitter<BatchStatement> {
public:
    ZerudSplitterMSSQL() : DialectSplitter(ConnMSSQL) {}

    void setCutGoOnly(bool only) override { cutGoOnly = only; }

    /** Takes a semicolon; true when the statement goes on after it. */
    bool holdsDelimiter(std::string_view ahead) { return cutGoOnly || statement.holdsDelimiter(ahead); }

    /** Takes the word that the lexer has matched; true when it is a GO that ends the batch. */
    bool endsAtWord(pANTLR3_LEXER lexer);

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;
    size_t firstAffected(const char *text, uint64_t position) const override;

    bool cutGoOnly = false;
    bool lastCutGoOnly = false; ///< the setting that `ranges` were cut with
};

#define QUARNSPLITTER splitterOf<ZerudSplitterMSSQL>(LEXER)
