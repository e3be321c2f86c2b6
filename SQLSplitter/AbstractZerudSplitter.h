#pragma once

#include <cstdint>
#include <vector>

#include "ConnType.h"
#include "ZerudSplitter.h"

/**
 * The splitter object for hosts that load the library at run time or are not built with its compiler: a table of five
 * operations and six functions with undecorated names. It serves MySQL, PostgreSQL, Oracle, SQLite and SQL Server;
 * `ZerudSplitter` serves MongoDB, Redis and Snowflake too.
 */
class AbstractZerudSplitter {
public:
    /**
     * Splits `length` characters of `text`, which is read during the call only; a null text is empty. Throws
     * `std::bad_alloc` when memory runs out; the plain function of this name does not.
     */
    virtual void splitStatements(const char *text, uint64_t length) = 0;

    /** The same after an edit, with the same ranges: up to `position` the text is the one split before. */
    virtual void splitStatements(const char *text, uint64_t length, uint64_t position) = 0;

    /** The statement at `position` as `ZerudSplitter::statementAt` gives it, or null. */
    virtual SplitStatementRange *statementAt(uint64_t position) = 0;

    /** The statements of the last split in text order. The list and what it points to belong to the splitter. */
    virtual std::vector<SplitStatementRange *> &statements() = 0;

    /** Destroys the object with its statements. */
    virtual void release() = 0;

protected:
    ~AbstractZerudSplitter() = default;
};

extern "C" {

/** Makes an object for a server kind of `ConnType`; null for kinds that it does not serve, or without memory. */
ZERUD_API AbstractZerudSplitter *NewSplitter(int32_t kind);

/** Destroys the object. All functions take null for an object without statements. */
ZERUD_API void FreeSplitter(AbstractZerudSplitter *splitter);

/**
 * Splits `length` characters of `text`, which is read during the call only; a null text is empty. It never throws: when
 * memory runs out, the statements found until then are all.
 */
ZERUD_API void splitStatements(AbstractZerudSplitter *splitter, const char *text, uint64_t length);

/** The number of statements of the last split. */
ZERUD_API uint64_t statementsCount(AbstractZerudSplitter *splitter);

/** The offset of the first character of the statement at `index`, which counts from 0; 0 where there is none. */
ZERUD_API uint64_t statementStart(AbstractZerudSplitter *splitter, uint64_t index);

/** The offset of its last character, one below the start when it is empty; 0 where there is none. */
ZERUD_API uint64_t statementEnd(AbstractZerudSplitter *splitter, uint64_t index);
}
