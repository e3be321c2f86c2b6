#pragma once

#include "frame/model/Identifier.h"
#include "frame/model/SelectStmt.h"
#include "frame/queries/Names.h"

/** Which names of a FROM element are asked for. */
struct Lookup {
    enum Wanted {
        Everything,
        Named,   ///< what the word names, if there is a word: the host gave it
        Columns, ///< the columns of what the word names: `o.|`
        Star     ///< the same for `o.*`, which takes them out of their query: its aliases mean nothing there
    };

    int connType;

    /** The word at the caret, if there is one. */
    Identifier word = std::nullopt;

    Wanted wanted = Everything;

    /** True when only columns are asked for. */
    bool columnsOnly() const { return wanted == Columns || wanted == Star; }

    /** True when `text`, a name or alias in the parsed text, is the word. */
    bool matches(std::string_view text, bool isAlias) const;
};

/** Adds what the FROM clause of `select` offers to the expressions of its query. True when the word names any of it. */
bool tablesCandidates(const SelectStmt &select, const Lookup &lookup, Names &names);

/** The same for one element: the table or, when the text tells them, its columns, and the alias. */
bool fromElementCandidates(const CodeObj *element, const Lookup &lookup, Names &names);

/** Adds the columns that `select` offers to the query around it. */
void outputColumnCandidates(const SelectStmt &select, int connType, Names &names);

/** Adds a column under the name by which it is known outside of its query; for a star, what that stands for. */
void columnCandidates(const CodeObj &column, int connType, Names &names);

/** `text` as a name of an answer: without quotes, empty when there is none. */
std::string cleanName(std::string_view text, int connType, bool isAlias);
