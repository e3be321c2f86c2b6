#pragma once

#include "frame/model/Identifier.h"
#include "frame/queries/Caret.h"
#include "frame/queries/Names.h"

/** What the names at a caret are looked up by. */
struct SoughtWord {
    /** What the host gave, if it gave anything. It wins over the text. */
    Identifier given;

    /** What `findWord` found in the text, and whether a period stands before. */
    Identifier written;
    bool afterPeriod = false;

    /** The written word is reserved, or one of those that join tables. */
    bool isKeyword = false;

    /** What stands before the period of a name that is being typed: `o` in `o.cu|`. */
    Identifier qualifier;
};

/** The names that fit at the caret. */
Names candidatesAt(const Caret &caret, const SoughtWord &sought, ConnType connType);

/** Adds every name that the queries in `statement` offer; for a block, the variables that it declares itself. */
void allSelectCandidates(const CodeScope &statement, ConnType connType, Names &names);
