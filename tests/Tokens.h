#pragma once

#include "tests/Case.h"

/** Returns the first offset at or after `from` that is outside whitespace and comments, or the end of the text. */
size_t skipWhitespace(const Case &statement, size_t from);

/** Returns the offset after the word, quoted text or punctuation character that starts at `from`. */
size_t endOfToken(const Case &statement, size_t from);
