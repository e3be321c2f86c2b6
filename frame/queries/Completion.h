#pragma once

#include "frame/model/Identifier.h"
#include "frame/queries/Caret.h"
#include "frame/queries/Names.h"

/** The word that completion looks up, from the host or from the text. */
struct SoughtWord {
    /** The word that the host passed, if any. It takes precedence over the word in the text. */
    Identifier given;

    /** The word that `findWord` found in the text, and whether a period precedes the token at the caret. */
    Identifier written;
    bool afterPeriod = false;

    /** The written word is a reserved word or a keyword of the FROM clause. */
    bool isKeyword = false;

    /** The qualifier of the name that is being typed: `o` in `o.cu|`. */
    Identifier qualifier;
};

/** Returns the names that fit at the caret. */
Names candidatesAt(const Caret &caret, const SoughtWord &sought, ConnType connType);

/**
 * Adds every name that the queries in `statement` offer. For a block, adds only the variables that it declares itself.
 */
void allSelectCandidates(const CodeScope &statement, ConnType connType, Names &names);
