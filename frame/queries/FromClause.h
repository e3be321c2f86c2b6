#pragma once

#include <vector>

#include "frame/model/Identifier.h"
#include "frame/model/SelectStmt.h"

/** A table, a derived table or a query of WITH, with its names in the form in which they are compared. */
struct FromElement {
    const CodeObj *object;
    Identifier qualifier;
    Identifier name;
    Identifier alias;
    bool isJoined;    ///< it is a side of a join or stands in a list with commas
    bool isWithQuery; ///< a WITH clause defines it
};

/** The elements of `select` in text order, taken out of their joins. */
std::vector<FromElement> elementsOf(const SelectStmt &select, ConnType connType);

/** True when the ON or USING of any join of `select` holds a word after `anchor`. */
bool joinHoldsCaret(const SelectStmt &select, const Anchor &anchor);

/** True when a word after `anchor` belongs to the FROM clause of `select`, but not to a join's condition. */
bool atTablePosition(const SelectStmt &select, const Anchor &anchor);
