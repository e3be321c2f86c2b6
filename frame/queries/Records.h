#pragma once

#include <string_view>

#include "frame/AnswerRecords.h"

/** A copy of `text` for a record, or null when it is empty: records have no empty texts. */
const char *copyNonEmpty(std::string_view text);

/** Free a record with its texts and everything below it; null is ignored. */
void freeRecord(PossibleIdent *record);
void freeRecord(VariableIdent *record);
void freeRecord(CompoundStmtIdent *record);
