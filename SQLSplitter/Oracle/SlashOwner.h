#pragma once

#include <cstddef>
#include <optional>

#include "SQLSplitter/Oracle/ProgramUnit.h"

/**
 * Follows the statements since the last slash line, to know which one the next slash line ends.
 *
 * A unit may do without that line, and is then cut after the semicolon that completes it. But with a slip in it, it
 * only seems complete, and what is left of it must not become statements:
 *
 *     BEGIN IF a THEN b; END; DELETE FROM t; END;
 *     /
 *
 * So a slash line ends the first unit above that has none, whatever lies between. There are two exceptions. The CREATE
 * of a unit is in no other unit. And a line that directly ends a block or a statement of SQL stays with that one when
 * SQL stands between the two, with no END to spare after it.
 */
class SlashOwner {
public:
    /** Takes a statement that a semicolon ends, with its index among those of the script. */
    void checkStatement(const ProgramUnit &statement, size_t index);

    /** The index of the earlier statement that a slash line in this statement ends; none when it ends only this one. */
    std::optional<size_t> find(const ProgramUnit &statement) const;

    bool operator!=(const SlashOwner &other) const {
        return firstUnit != other.firstUnit || firstUnitAfterSQL != other.firstUnitAfterSQL;
    }

private:
    std::optional<size_t> firstUnit;
    std::optional<size_t> firstUnitAfterSQL;
};
