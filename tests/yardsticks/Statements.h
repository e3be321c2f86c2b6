#pragma once

#include <string>
#include <vector>

#include "tests/Case.h"

/** The collected statements of all dialects, from `tests/statements/`. */
const std::vector<Case> &collectedStatements();

/** The place of the first character at or behind `from` that is no blank and in no comment, or the text's end. */
size_t skipBlanks(const std::string &sql, size_t from);

/** The place behind the word, the quoted text or the single sign that begins at `from`. */
size_t endOfToken(const std::string &sql, size_t from);
