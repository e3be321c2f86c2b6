#pragma once

#include <initializer_list>
#include <string_view>
#include <utility>

#include "SQLSplitter/BlockStart.h"

/**
 * Follows a statement, to know whether a semicolon ends it or only a statement inside it. There are three places for
 * inner statements:
 *
 *     CREATE FUNCTION ... BEGIN ATOMIC SELECT 1; SELECT 2; END
 *     CREATE RULE ... DO ALSO (DELETE FROM t; DELETE FROM u)
 *     CREATE PROCEDURE ... IS BEGIN ...; END;
 *
 * The last one is a unit of PL/SQL, as is a block that can't be a transaction. Only a line that holds a slash or a full
 * stop and nothing else ends a unit; such a line ends any other statement too.
 */
class InnerStatements {
public:
    /** Takes the next word of the statement. `before` and `ahead` are the texts around it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
        if (kind != Plain || isBlockWord(word) || isWord(word, "CREATE"))
            followWord(before, word, ahead);
        previous = word;
    }

    /** Takes the next sign; of what is quoted that is the quote. */
    void checkSign(std::string_view sign) {
        bracketDepth += (sign == "(") - (sign == ")");
        if (kind != Plain)
            followSign(sign);
        previous = sign;
    }

    /** Takes a semicolon, with the text after it; false when the semicolon ends the statement. */
    bool holdsDelimiter(std::string_view ahead);

    /** Whether no word or sign came yet. */
    bool isEmpty() const { return kind == Unknown; }

    /** Whether it may be the beginning of a unit: a program without a body, or a BEGIN with a statement of SQL. */
    bool mayStartUnit() const { return afterBegin || kind == Routine; }

    /** Whether it creates something, and so is no part of a block above it. */
    bool hasCreate() const { return creates; }

private:
    /** What the statement is, as far as it is read. */
    enum Kind {
        Unknown,
        Create,
        Routine,       ///< a function, procedure or package that may be PL/SQL
        AfterReturn,   ///< the same, in the type of its result or else in its body
        NativeRoutine, ///< one with RETURNS or LANGUAGE
        Trigger,
        Rule,
        Begin,
        Declare,
        AtomicBody,
        ActionList,
        Unit,
        Plain ///< one without inner statements, or after them
    };
    using KindOfWord = std::pair<std::string_view, Kind>;

    static Kind kindOf(std::string_view word, std::initializer_list<KindOfWord> kinds);
    void followWord(std::string_view before, std::string_view word, std::string_view ahead);
    void followStart(std::string_view word);
    void followBegin(std::string_view word);
    void followRoutine(std::string_view word, std::string_view ahead);
    void followSign(std::string_view sign);

    Kind kind = Unknown;
    bool afterBegin = false;
    bool creates = false;
    int bracketDepth = 0;
    std::string_view previous; ///< the last word or sign
};
