#pragma once

#include <cstdint>
#include <vector>

#include "AnswerRecords.h"
#include "ConnType.h"

/**
 * The plain parser interface, for hosts that load the library at run time or are built with a different compiler. It
 * consists of a virtual table of nine methods, and four functions with unmangled names. It serves five server kinds:
 * MySQL, PostgreSQL, Oracle, SQLite and SQL Server. `ZerudParser` offers more, and also serves Snowflake.
 *
 * This header is C++. A host written in another language declares the virtual table and the records itself, as
 * `tests/host/plain.c` does.
 *
 * Call `NewParser` and `setVersion` first. For each text, call `allocSQLMemory`, copy the text into the buffer, `parse`
 * the buffer, and then request names, variables or outlines. Call `release` at the end. Offsets count characters
 * (bytes) from the start of the text. Only one thread at a time may use an object.
 *
 * When memory runs out, `NewParser`, `setVersion`, `findPossibleIdents`, `getPossibleVars` and `getOutline` throw
 * `std::bad_alloc`, and the object remains usable. No other call throws.
 */
class AbstractZerudParser {
public:
    /**
     * Resizes the buffer for the host's text to `size` characters, including the terminating NUL, and returns it. The
     * object owns the buffer. A size of 0 frees it and returns null; for any other size, null means that memory ran
     * out. If the call moves, truncates or frees the parsed text, requests find nothing until the next parse, but
     * records that were returned earlier remain valid.
     */
    virtual char *allocSQLMemory(uint32_t size) = 0;

    /**
     * Parses a NUL-terminated text. The text is not copied, and must remain unchanged until the next parse or
     * `release`. Returns false if the text contains no statement that the library knows, if it is nested too deeply for
     * the stack, or if memory ran out; the object remains usable. A coroutine that calls this method needs a stack of
     * 128 KB, which must not be part of the thread's own stack.
     */
    virtual bool parse(const char *sql) = 0;

    /** Destroys the object and every answer that it has returned. */
    virtual void release() = 0;

    /**
     * Sets the server version, encoded as major * 10000 + minor * 100 + patch. Call it before anything else, and again
     * whenever the version changes.
     */
    virtual void setVersion(int32_t version) = 0;
    virtual int32_t getVersion() = 0;

    /**
     * Returns the names that fit at the caret. `text` selects one of three modes:
     * - Null uses the word at or before the caret. After `o.` the result is what `o` refers to; in a FROM clause it is
     *   the table being typed. Variables are returned only if the parsed text has no such word.
     * - The empty word, "", returns everything that is visible, from the innermost query outwards: tables, aliases, the
     *   columns of derived tables, and variables.
     * - Any other word returns whatever has that name, together with the tables joined to it. If nothing has that name,
     *   it returns the tables of the nearest query. "*" returns the tables without their aliases.
     *
     * A name may appear more than once. If the text offers no name, the list has a single record that says what is
     * expected at the caret. Before the first statement that can hold names the list is empty, even if `parse` returned
     * true: `CREATE TABLE t (a |INT)`. The next request refills the same list; the next parse frees its records and
     * empties it.
     */
    virtual std::vector<PossibleIdent *> &findPossibleIdents(const char *text, int32_t offset) = 0;

    /**
     * Returns all parameters and variables of the stored program or block at the caret. The list and its records live
     * as long as those of `findPossibleIdents`.
     */
    virtual std::vector<PossibleIdent *> &getPossibleVars(int32_t offset) = 0;

    /**
     * Returns the outline of the stored program or block at the caret, or null if the caret is in neither. Each call
     * creates a new outline, which remains valid, and in memory, until `clearOutlineData` or `release`, even if another
     * text is parsed. So call `clearOutlineData` before you ask again.
     */
    virtual CompoundStmtIdent *getOutline(int32_t offset) = 0;

    /** Frees every outline that `getOutline` has returned. */
    virtual void clearOutlineData() = 0;

protected:
    ~AbstractZerudParser() = default;
};

extern "C" {

/**
 * Creates a parser object for `kind`, a `ConnType` value. Returns null for a kind that this interface does not serve.
 * Destroy the object with `release`.
 */
ZERUD_API AbstractZerudParser *NewParser(int32_t kind);

/** Returns the length of a list from the library (an answer, or a list in an outline), or 0 if `list` is null. */
ZERUD_API uint64_t getVectorSize(const void *list);

/** Returns the entry at `index` of such a list, or null if `index` is out of range or `list` is null. */
ZERUD_API void *getVectorItem(const void *list, uint64_t index);

/**
 * Copies `source` to `target` without its quotes. `target` must have room for all of `source`, including the NUL.
 * Returns false if `source` is not enclosed in two `quote` characters; it is then copied unchanged. If either pointer
 * is null, nothing is written.
 */
ZERUD_API bool iDequote(char *target, const char *source, char quote);
}
