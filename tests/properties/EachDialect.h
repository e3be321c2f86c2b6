#pragma once

#include <gtest/gtest.h>

#include "tests/Case.h"
#include "tests/Dialect.h"

/** The fixture of the property tests, which run once for each dialect that has a parser. */
class Properties : public testing::TestWithParam<const Dialect *> {
protected:
    /** Returns the statements in `tests/statements/` that apply to this dialect: its own and the common ones. */
    std::vector<Case> collectedStatements() const;
};

inline void PrintTo(const Dialect *dialect, std::ostream *out) {
    *out << dialect->name;
}

/** Returns the first offset at or after `from` that is outside whitespace and comments, or the end of the text. */
size_t skipWhitespace(const Case &statement, size_t from);

/** Returns the offset after the word, quoted text or punctuation character that starts at `from`. */
size_t endOfToken(const Case &statement, size_t from);
