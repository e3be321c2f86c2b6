#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "frame/ZerudParser.h"

/**
 * One test case from a case file:
 *
 *     === complete version=50000: the title
 *     SELECT x.| FROM t x
 *     ---
 *     the expected answer, line by line
 *
 * The word after === names the `Question` that the case asks; the questions are defined in `tests/questions/`. A single
 * | marks the caret. With the option `escapes`, the sequences \r \n \t \\ and \xHH in the text are replaced by the
 * characters they denote.
 *
 * The folder of the file determines the dialect. A case in `common/` runs in every dialect that has a parser, unless an
 * option restricts it: `only=oracle,postgresql` or `except=sqlite`.
 *
 * Other options: `version=N` sets the server version. `word=x` passes a word to `complete`, and `word` the empty one.
 * `go` makes `split` cut only at GO lines. `topLevel` marks a statement that cannot appear inside a stored program.
 */
struct Case {
    static constexpr size_t NoCaret = static_cast<size_t>(-1);

    std::string question;
    std::map<std::string, std::string> options;
    std::string title;
    std::string source; ///< the text as written in the file
    std::string text;   ///< the text passed to the library: caret removed, escapes resolved
    size_t caret = NoCaret;
    std::string expected; ///< the expected answer; every line ends with a line break
    int line = 0;
    ConnType dialect = ConnMySQL;
    bool isCommon = false;

    /** Returns one copy of a common case for each dialect that it applies to, or else just this case. */
    std::vector<Case> inEachDialect() const;

    /** Returns the text with its | put back, for questions that take no caret. */
    std::string script() const;

    /** Returns the numeric value of an option, or `fallback` if the case does not set it. */
    int number(const std::string &option, int fallback) const;

    /** Creates a parser for the case's dialect and `version` option, or for the dialect's default version. */
    std::unique_ptr<ZerudParser> newParser() const;

    /** Creates a parser and parses the text with it. The case must outlive the parser. */
    std::unique_ptr<ZerudParser> parsed() const;
};

/** Reads the cases of a file. */
std::vector<Case> readCases(const std::string &path);

/** Rewrites a case file, using each case's `expected` as its answer. */
void writeCases(const std::string &path, const std::vector<Case> &cases);
