#pragma once

#include "frame/model/CodeScope.h"
#include "frame/queries/Caret.h"
#include "frame/queries/Names.h"

/** Adds the names that fit at the caret in `statement`. */
void candidatesAt(const Caret &caret, const CodeScope &statement, int connType, Names &names);

/** Adds every name that the queries in `scope` offer anywhere; for a block, the variables that it declares itself. */
void allSelectCandidates(const CodeScope &scope, int connType, Names &names);
