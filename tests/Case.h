#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "frame/ZerudParser.h"

/**
 * One case of a text file:
 *
 *     === complete version=50000: the title
 *     SELECT x.| FROM t x
 *     ---
 *     the expected answer, line by line
 *
 * The word after === names the question; `tests/questions/` has a file for each. A single | is the caret.
 * With the option `escapes`, \r \n \t \\ and \xHH in the text stand for their characters.
 *
 * The folder names the dialect. A case in `common/` is asked in each one that has a grammar, unless an option narrows
 * that down: `only=oracle,postgresql` or `except=sqlite`.
 */
struct Case {
    static constexpr size_t NoCaret = static_cast<size_t>(-1);

    std::string question;
    std::map<std::string, std::string> options;
    std::string title;
    std::string source; ///< the text as the file has it
    std::string text;   ///< the text as the library gets it: no caret, escapes resolved
    size_t caret = NoCaret;
    std::string expected; ///< lines, each with its line break
    int line = 0;
    ConnType dialect = ConnMySQL;
    bool isCommon = false;

    /** The case as it is asked: once, or a common one in each of its dialects. */
    std::vector<Case> inEachDialect() const;

    /** The text for a question without a caret, where a single | is a character like any other. */
    std::string script() const;

    /** The option's number, or `fallback` when the case does not give it. */
    int number(const std::string &option, int fallback) const;

    /** A parser object for the dialect and for the server's `version`, the dialect's usual one when the case gives
     * none. */
    std::unique_ptr<ZerudParser> newParser() const;

    /** One that has parsed the text. The case must outlive it. */
    std::unique_ptr<ZerudParser> parsed() const;
};

/** Reads the cases of a file. */
std::vector<Case> readCases(const std::string &path);

/** Writes the file anew with the answers that the cases hold in `expected`. */
void writeCases(const std::string &path, const std::vector<Case> &cases);
