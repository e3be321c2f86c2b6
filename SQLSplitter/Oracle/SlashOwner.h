#pragma once

#include <cstddef>
#include <optional>

#include "SQLSplitter/Oracle/ProgramUnit.h"

/**
 * Tracks the statements since the last slash line to decide which of them the next slash line terminates.
 *
 * The slash line after a unit is optional; without it, the unit ends after the semicolon that completes it. But a unit
 * with a typo can appear complete too early, and the rest of it must not be split into statements. Here END IF was
 * mistyped as END:
 *
 *     BEGIN IF a THEN b; END; DELETE FROM t; END;
 *     /
 *
 * A slash line therefore terminates the earliest unit since the previous slash line, together with everything in
 * between. There are two exceptions. First, the CREATE statement of a unit is never part of an earlier unit. Second, a
 * slash line directly after a SQL statement terminates only that statement, and a slash line directly after a block
 * does not reach back past a SQL statement, unless an unmatched END follows that statement.
 */
class SlashOwner {
public:
    /** Records a statement that ended at a semicolon. `index` is its index in the script. */
    void checkStatement(const ProgramUnit &statement, size_t index);

    /**
     * Returns the index of the earlier statement that a slash line in `statement` terminates, or nothing if the line
     * terminates only `statement` itself.
     */
    std::optional<size_t> find(const ProgramUnit &statement) const;

    bool operator!=(const SlashOwner &other) const {
        return firstUnit != other.firstUnit || firstUnitAfterSQL != other.firstUnitAfterSQL;
    }

private:
    std::optional<size_t> firstUnit;
    std::optional<size_t> firstUnitAfterSQL;
};
