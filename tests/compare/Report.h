#pragma once

#include <array>
#include <iosfwd>
#include <string>

/** What is checked at each caret. The report has a row for each check. */
enum Check {
    // The answers of the old build and of the new one
    WholeStatement,
    Outline,
    RestOfLineNotTyped,
    RestNotTyped,
    // The answers of the new build before and after the line breaks change
    AllOnOneLine,
    OneWordOnLine,
    FourWordsOnLine,
    // The answers of each build before and after the text is damaged
    SemicolonMissing,
    StatementAboveUnfinished,
    ParenthesisMissing,
    ParenthesisTooMany,
    RestOfLineMissing,
    TypedAboveStatement,
    CheckCount
};

struct Row {
    size_t answers = 0;
    size_t lost = 0;     ///< the answers that lost a name; for damage, those that the old build lost
    size_t gained = 0;   ///< the answers that gained a name; for damage, those that the new build lost
    std::string example; ///< the first lost answer of each statement, in the format of the text cases
};

struct Report {
    std::array<Row, CheckCount> rows;

    void add(const Report &other);

    /** Prints the numbers as a table. */
    void print(std::ostream &out) const;

    /** Prints what was lost. */
    void printExamples(std::ostream &out) const;
};
