#pragma once

#include "frame/model/Identifier.h"
#include "frame/model/SelectStmt.h"
#include "frame/queries/Names.h"

/** Which names of a FROM element are asked for. */
struct Lookup {
    int connType;

    /** The word at the caret, if there is one. */
    Identifier word = std::nullopt;

    /** Only columns: `o.|` */
    bool afterPeriod = false;

    /** Only elements that the word names, when there is one: behind a period, and for a word that the host gives. */
    bool onlyNamed = afterPeriod;

    /** For a star, `o.*`, which takes the columns out of their query: its aliases mean nothing there. */
    bool byStar = false;

    /** True when `text`, a name or alias in the parsed text, is the word. */
    bool matches(std::string_view text, bool isAlias) const;
};

/**
 * Adds what a FROM element offers to the expressions of its query: the table or, when the text tells them, its columns,
 * and the alias. A join offers what its sides do. True when the word names the element.
 */
bool addFromElement(const CodeObj *element, const Lookup &lookup, Names &names);

/** Adds the columns that `select` offers to the query around it. */
void addOutputColumns(const SelectStmt &select, int connType, Names &names);

/** `text` as a name of an answer: without quotes, empty when there is none. */
std::string cleanName(std::string_view text, int connType, bool isAlias);
