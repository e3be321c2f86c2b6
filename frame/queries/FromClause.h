#pragma once

#include <vector>

#include "frame/model/Identifier.h"
#include "frame/model/SelectStmt.h"

/** A table, derived table or CTE, with its names normalized for comparison. */
struct FromElement {
    const CodeObj *object;
    Identifier qualifier;
    Identifier name;
    Identifier alias;
    bool isJoined; ///< an operand of a join, or an item of a comma-separated list
    bool isCte;    ///< defined by a WITH clause
};

/** Returns the FROM elements and CTEs of `select` in text order, with joins flattened. */
std::vector<FromElement> elementsOf(const SelectStmt &select, ConnType connType);

/** True if a word typed after `anchor` would be in the ON or USING clause of any join in `select`. */
bool joinHoldsCaret(const SelectStmt &select, const Anchor &anchor);

/** True if a word typed after `anchor` would be in the FROM clause of `select`, but not in a join condition. */
bool atTablePosition(const SelectStmt &select, const Anchor &anchor);
