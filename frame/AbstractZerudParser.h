#pragma once

#include <cstdint>
#include <vector>

#include "AnswerRecords.h"
#include "ConnType.h"

/**
 * The parser object for hosts that load the library at run time or are not built with its compiler: a table of nine
 * operations and four functions with undecorated names. It serves MySQL, PostgreSQL, Oracle, SQLite and SQL Server;
 * `ZerudParser` can do more and serves Snowflake too.
 *
 * The order of use: `NewParser`, `setVersion`; for each text `allocSQLMemory`, copy the text there, `parse` that buffer
 * and ask; at the end `release`. Offsets count characters (bytes) from the start of the text. An object serves one
 * thread at a time.
 *
 * When memory runs out, `NewParser`, `setVersion`, `findPossibleIdents`, `getPossibleVars` and `getOutline` throw
 * `std::bad_alloc`, and the object works on. No other call throws.
 */
class AbstractZerudParser {
public:
    /**
     * The buffer in which the host places its text, resized to `size` characters, the closing NUL included; it stays
     * with the object. 0 frees it and gives null; null for another size means that there is no memory for it. When
     * this moves, cuts or frees the parsed text, questions find nothing until the next parse; earlier records stay.
     */
    virtual char *allocSQLMemory(uint32_t size) = 0;

    /**
     * Analyses a text that ends with a NUL character. It is not copied: it must stay as it is until the next parse or
     * `release`. False means that it holds no statement that the library knows, that it is nested too deeply for the
     * stack, or that memory ran out; the object works on after that. A coroutine needs a stack of 128 KB, which must
     * not be a part of the thread's own.
     */
    virtual bool parse(const char *sql) = 0;

    /** Destroys the object with every answer that it gave. */
    virtual void release() = 0;

    /** Sets the server's version, written as major * 10000 + minor * 100 + patch: first of all, and when it changes. */
    virtual void setVersion(int32_t version) = 0;
    virtual int32_t getVersion() = 0;

    /**
     * The names that fit at the caret. There are three ways to ask:
     * - No word, a null `text`: the word at or before the caret is taken. After `o.` that gives what o stands for, and
     *   in a FROM clause the table being typed. Variables come only where the text has no word.
     * - The empty word, "": all that is visible, from the innermost query outwards: tables, aliases, the columns of
     *   derived tables, variables.
     * - A word: what has this name, with the tables joined to it; when nothing has it, the tables of the nearest query.
     *   "*" gives the tables without their aliases.
     *
     * A name may come more than once. Where the text offers none, one record tells what may stand at the caret; before
     * the first statement the list is empty. The next question fills the same list anew; the next parse frees its
     * records and empties it.
     */
    virtual std::vector<PossibleIdent *> &findPossibleIdents(const char *text, int32_t offset) = 0;

    /** All parameters and variables in the stored program or block at the caret; they live as long as the names do. */
    virtual std::vector<PossibleIdent *> &getPossibleVars(int32_t offset) = 0;

    /**
     * The outline of the stored program or block at the caret, or null outside of one. It stays until
     * `clearOutlineData` or `release`, also when another text is parsed.
     */
    virtual CompoundStmtIdent *getOutline(int32_t offset) = 0;

    /** Frees every outline handed out. */
    virtual void clearOutlineData() = 0;

protected:
    ~AbstractZerudParser() = default;
};

extern "C" {

/** Makes an object for a server kind of `ConnType`; null for kinds that it does not serve. `release` destroys it. */
ZERUD_API AbstractZerudParser *NewParser(int32_t kind);

/** The number of entries of a list that the library gave: an answer, or a list inside an outline; 0 for null. */
ZERUD_API uint64_t getVectorSize(const void *list);

/** The entry at `index` of such a list; null after its end, and for a null list. */
ZERUD_API void *getVectorItem(const void *list, uint64_t index);

/**
 * Writes `source` without its quotes to `target`, which holds at least as many characters as `source` with its NUL
 * character. False means that `source` does not stand between two `quote` characters, and was copied as it is. When
 * either text is null, nothing is written.
 */
ZERUD_API bool iDequote(char *target, const char *source, char quote);
}
