#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "ConnType.h"

/**
 * One statement of a split script. `start` is the offset of its first character, `end` that of its last one.
 * Between two delimiters in a row stands an empty statement, whose `end` is `start - 1` (2^64 - 1 at offset 0).
 */
struct SplitStatementRange {
    uint64_t start;
    uint64_t end;
};

/**
 * Cuts a script into the statements that a client would send one by one.
 *
 * A host creates one object per script, splits the text, and splits again from the place of an edit. Every character
 * belongs to one statement, save the delimiters and the commands to the client of MySQL (DELIMITER $$) and PostgreSQL
 * (\connect shop): blanks and comments before a statement are part of it, and what follows the last delimiter is a
 * statement of its own. Errors in a script are never reported. Offsets count characters (bytes) from the start of the
 * text; what lies beyond 4 GB goes with the last statement before. An object serves one thread at a time.
 */
class ZERUD_API ZerudSplitter {
protected:
    /** Cuts the text from `offset`, where a statement starts, and adds the statements to `ranges`. */
    virtual void cutStatements(const char *text, uint64_t length, uint64_t offset) = 0;

public:
    /** Makes an object for a server kind; null for a number that is none. The caller deletes it. */
    static ZerudSplitter *NewSplitter(ConnType kind);

    /** Frees the statements too. */
    virtual ~ZerudSplitter();
    ZerudSplitter(const ZerudSplitter &) = delete;
    ZerudSplitter &operator=(const ZerudSplitter &) = delete;

    /**
     * MySQL: notes that from `position` on `text` ends the statements. Splitting does so itself at each DELIMITER
     * line. Nothing happens for the others, or when the text is null or empty.
     */
    virtual void addDelimiter(const char *text, uint64_t position);

    /** MySQL: what ends the statements at the end of the text split last. Null for the others. */
    virtual const char *currentDelimiter() const;

    /** SQL Server: whether only GO lines end a statement, and no semicolon. It stays until changed; false at first. */
    virtual void setCutGoOnly(bool only);

    /**
     * Splits `length` characters of `text`, which is read during the call only; a null text is empty. It needs memory
     * for each statement, not for each character. Without that it throws `std::bad_alloc`; the statements found until
     * then stay, and the object works on.
     */
    void splitStatements(const char *text, uint64_t length);

    /**
     * Splits again after an edit: up to `position` the text is the one split before. The ranges are those of a full
     * split, but the text is read only from the first statement whose end can depend on the edit, usually the one
     * before the edited statement. Statements before the edited one keep their objects, unless their range changes.
     */
    void splitStatements(const char *text, uint64_t length, uint64_t position);

    /**
     * The statement at `position`, the one before it when a delimiter or a client's command stands there, and the last
     * one after the end of the text. Null before the first statement. It lives until a split replaces it.
     */
    SplitStatementRange *statementAt(uint64_t position) const;

    /** The statements of the last split in text order. The list and what it points to belong to the splitter. */
    std::vector<SplitStatementRange *> &statements();

protected:
    explicit ZerudSplitter(ConnType kind);

    /** The index of the first statement whose end can depend on the text from `position` on. */
    virtual size_t firstAffected(const char *text, uint64_t position) const;

    /** Frees the statements from the given one on. */
    void dropRanges(size_t first);

    const ConnType connType;
    std::vector<SplitStatementRange *> ranges;
};
