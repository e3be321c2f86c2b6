#pragma once

#include <cstdint>
#include <vector>

#include "ConnType.h"
#include "ZerudSplitter.h"

/**
 * The plain interface to the splitter, for hosts that load the library at run time or are built with another compiler.
 * It consists of a virtual table with five operations and six functions with unmangled names. This header is C++; a
 * host in another language declares the functions itself.
 *
 * The plain interface supports MySQL, PostgreSQL, Oracle, SQLite and SQL Server. `ZerudSplitter` also supports MongoDB,
 * Redis and Snowflake.
 */
class AbstractZerudSplitter {
public:
    /**
     * Splits the first `length` characters of `text` into statements. The text is only read during the call, and a null
     * text counts as empty. Throws `std::bad_alloc` when memory runs out, unlike the free function of the same name.
     */
    virtual void splitStatements(const char *text, uint64_t length) = 0;

    /**
     * Splits the text again after an edit. The text before `position` must be unchanged since the last split. The
     * resulting ranges are those of a full split.
     */
    virtual void splitStatements(const char *text, uint64_t length, uint64_t position) = 0;

    /** Returns the statement at `position`, or null. See `ZerudSplitter::statementAt`. */
    virtual SplitStatementRange *statementAt(uint64_t position) = 0;

    /** Returns the statements of the last split in text order. The splitter owns the list and its elements. */
    virtual std::vector<SplitStatementRange *> &statements() = 0;

    /** Destroys the splitter and its statements. */
    virtual void release() = 0;

protected:
    ~AbstractZerudSplitter() = default;
};

extern "C" {

/**
 * Creates a splitter for the server kind `kind`, a value of `ConnType`. Returns null if the plain interface does not
 * support that kind, or if memory runs out.
 */
ZERUD_API AbstractZerudSplitter *NewSplitter(int32_t kind);

/** Destroys the splitter. This function and those below accept null, and treat it as a splitter without statements. */
ZERUD_API void FreeSplitter(AbstractZerudSplitter *splitter);

/**
 * Splits the first `length` characters of `text` into statements. The text is only read during the call, and a null
 * text counts as empty. Never throws: if memory runs out, the result consists of the statements found so far.
 */
ZERUD_API void splitStatements(AbstractZerudSplitter *splitter, const char *text, uint64_t length);

/** Returns the number of statements that the last split found. */
ZERUD_API uint64_t statementsCount(AbstractZerudSplitter *splitter);

/**
 * Returns the offset of the first character of the statement at the zero-based `index`, or 0 if there is no such
 * statement.
 */
ZERUD_API uint64_t statementStart(AbstractZerudSplitter *splitter, uint64_t index);

/**
 * Returns the offset of the last character of the statement at `index`, or 0 if there is no such statement. For an
 * empty statement the result is its start minus one.
 */
ZERUD_API uint64_t statementEnd(AbstractZerudSplitter *splitter, uint64_t index);
}
