#pragma once

#include <cstdint>
#include <memory>

#include "frame/Opener.h"
#include "frame/queries/TokenList.h"

class ZerudParser;

/** Runs one dialect's lexer, parser and tree walker, and keeps them for the questions that follow. */
class ParseDriver : public TokenList {
public:
    /** The bit of a token's `user3` that the parser sets for `beginsTable`. */
    static constexpr uint32_t TableStartFlag = 1u << 31;

    /**
     * Builds the code model of `sql` in `owner`. The text stays where it is and must not change while the result is
     * in use. False when it holds no statement; its words stay all the same. Throws when stack or memory run out.
     */
    virtual bool run(ZerudParser &owner, const char *sql, uint32_t length, bool setStart) = 0;

    /** Ends what the last run left. Its memory stays for the next one. */
    virtual void clear() = 0;

    /** Gives back the memory that no run has needed since the call before. */
    virtual void trimMemory() {}
};

/** The drivers of the dialects that have a grammar. */
std::unique_ptr<ParseDriver> newMSSQLDriver();
std::unique_ptr<ParseDriver> newMySQLDriver();
std::unique_ptr<ParseDriver> newPostgreSQLDriver();
std::unique_ptr<ParseDriver> newOracleDriver();
std::unique_ptr<ParseDriver> newSQLiteDriver();
std::unique_ptr<ParseDriver> newSnowflakeDriver();

/** What opens a quoted body, in the dialects that have such. */
Opener findPostgreSQLOpener(ZerudParser &owner, std::string_view literal);
Opener findSnowflakeOpener(ZerudParser &owner, std::string_view literal);
