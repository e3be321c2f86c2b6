#pragma once

#include <initializer_list>
#include <string_view>
#include <utility>

#include "SQLSplitter/BlockStart.h"

/**
 * Tracks the tokens of a statement to decide whether a semicolon ends the statement itself or only a statement nested
 * in it. Statements can be nested in three ways:
 *
 *     CREATE FUNCTION ... BEGIN ATOMIC SELECT 1; SELECT 2; END
 *     CREATE RULE ... DO ALSO (DELETE FROM t; DELETE FROM u)
 *     CREATE PROCEDURE ... IS BEGIN ...; END;
 *
 * The last example is a PL/SQL unit. A block whose BEGIN cannot start a transaction is also a unit. A unit ends only at
 * a slash line, which is a line that contains only a slash or a period. A slash line also ends any other statement.
 */
class InnerStatements {
public:
    /** Processes the next word. `before` is the text before the word, and `ahead` is the text after it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
        if (kind != Plain || isBlockWord(word) || isWord(word, "CREATE"))
            trackWord(before, word, ahead);
        previous = word;
    }

    /** Processes an operator or punctuation character. A quoted token is represented by its opening quote. */
    void checkPunctuation(std::string_view punctuation) {
        bracketDepth += (punctuation == "(") - (punctuation == ")");
        if (kind != Plain)
            trackPunctuation(punctuation);
        previous = punctuation;
    }

    /** Processes a semicolon, given the text after it. Returns true if the statement continues. */
    bool continuesAfterDelimiter(std::string_view ahead);

    /** Whether no token has been read yet. */
    bool isEmpty() const { return kind == Unknown; }

    /**
     * Whether the statement may be the start of a unit: a routine without a body, or a BEGIN that is followed by a SQL
     * statement or by punctuation.
     */
    bool mayStartUnit() const { return afterBegin || kind == Routine; }

    /** Whether the statement contains a CREATE statement, and so cannot be part of an earlier block. */
    bool hasCreate() const { return creates; }

private:
    /** The kind of the statement, judging by the text read so far. */
    enum Kind {
        Unknown,
        Create,
        Routine,       ///< a function, procedure or package that may be PL/SQL
        AfterReturn,   ///< such a routine after RETURN, which introduces either its return type or its body
        NativeRoutine, ///< a routine with RETURNS or LANGUAGE
        Trigger,
        Rule,
        Begin,
        Declare,
        AtomicBody,
        ActionList,
        Unit,
        Plain ///< a statement without inner statements, or whose inner statements have ended
    };
    using KindOfWord = std::pair<std::string_view, Kind>;

    static Kind kindOf(std::string_view word, std::initializer_list<KindOfWord> kinds);
    void trackWord(std::string_view before, std::string_view word, std::string_view ahead);
    void trackStart(std::string_view word);
    void trackBegin(std::string_view word);
    void trackRoutine(std::string_view word, std::string_view ahead);
    void trackPunctuation(std::string_view punctuation);
    bool startsTriggerBody(std::string_view word) const;

    Kind kind = Unknown;
    bool afterBegin = false;
    bool creates = false;
    int bracketDepth = 0;
    std::string_view previous; ///< the previous token
};
