#pragma once

#include <string>
#include <vector>

#include "frame/AnswerRecords.h"

/** Returns the records as the cases show them, one a line: `table orders o`. */
std::string describe(const std::vector<PossibleIdent *> &records);

/** Returns an outline of `text` as the cases show it, with a program, block or variable on each line. */
std::string describe(const CompoundStmtIdent &outline, const std::string &text);
