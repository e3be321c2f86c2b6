#pragma once

#include "frame/model/SelectStmt.h"
#include "frame/queries/Caret.h"
#include "frame/queries/Names.h"

/** True when a word behind `anchor` belongs to the FROM clause of `select`, but not to a join's condition. */
bool atTablePosition(const SelectStmt &select, const Anchor &anchor);

/** Adds what stands at such a position: the table written there, or the mere fact that one is expected. */
void tablePositionCandidates(const SelectStmt &select, const Caret &caret, int connType, Names &names);
