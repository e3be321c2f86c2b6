#pragma once

#include <gtest/gtest.h>

#include "tests/Case.h"
#include "tests/Dialect.h"

/** What every dialect that has a grammar is held to. */
class Properties : public testing::TestWithParam<const Dialect *> {
protected:
    /** The statements of `tests/statements/` for this dialect: its own, and those that all dialects have. */
    std::vector<Case> collectedStatements() const;
};

inline void PrintTo(const Dialect *dialect, std::ostream *out) {
    *out << dialect->name;
}

/** The place of the first character at or after `from` that is no blank and in no comment, or the text's end. */
size_t skipBlanks(const Case &statement, size_t from);

/** The place after the word, the quoted text or the single sign that begins at `from`. */
size_t endOfToken(const Case &statement, size_t from);
