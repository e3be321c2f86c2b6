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
