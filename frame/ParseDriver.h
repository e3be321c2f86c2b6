#pragma once

#include <cstdint>
#include <memory>

#include "frame/Opener.h"
#include "frame/queries/TokenList.h"

class ZerudParser;

/** Runs the lexer, parser and tree walker of one dialect, and keeps the tokens for the host's requests. */
class ParseDriver : public TokenList {
public:
    /**
     * Builds the code model of `sql` in `owner`. The text is not copied, and must not change while the model is in use.
     * If `setStart` is true, offsets count from `sql` from now on. Returns false if the text contains no statement; the
     * tokens are kept even then. Throws if the stack or memory runs out.
     */
    virtual bool run(ZerudParser &owner, const char *sql, uint32_t length, bool setStart) = 0;

    /** Discards the tokens and the tree of the last run, but keeps their memory for the next run. */
    virtual void clear() = 0;

    /** Releases the memory that no run has used since the previous call. */
    virtual void trimMemory() {}
};

/** Each function creates the driver of one dialect. They are defined next to the grammars. */
std::unique_ptr<ParseDriver> newMSSQLDriver();
std::unique_ptr<ParseDriver> newMySQLDriver();
std::unique_ptr<ParseDriver> newPostgreSQLDriver();
std::unique_ptr<ParseDriver> newOracleDriver();
std::unique_ptr<ParseDriver> newSQLiteDriver();
std::unique_ptr<ParseDriver> newSnowflakeDriver();

/** The `FindOpener` functions of the dialects that have quoted routine bodies. */
Opener findPostgreSQLOpener(ZerudParser &owner, std::string_view literal);
Opener findSnowflakeOpener(ZerudParser &owner, std::string_view literal);
