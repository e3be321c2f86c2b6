#pragma once

#include "frame/model/CodeScope.h"
#include "frame/model/Identifier.h"
#include "frame/queries/Caret.h"
#include "frame/queries/Names.h"

/** Adds the names that fit at the caret in `statement`. `word` is what they are looked up by. */
void addNamesAt(const Caret &caret, const CodeScope &statement, const Identifier &word, int connType, Names &names);

/** Adds every name that `statement` offers anywhere. */
void addAllNames(const CodeScope &statement, int connType, Names &names);
