#pragma once

#include <cstddef>
#include <string_view>

/**
 * Tracks the tokens of a statement to decide whether the body of a stored program is open. Semicolons inside the body
 * do not end the statement.
 *
 *     CREATE PROCEDURE p() BEGIN IF a THEN BEGIN ...; END; END IF; SELECT b AS end; END
 *
 * The body is a single block (BEGIN, IF, LOOP and so on), and it is complete when every block of that same kind has
 * been closed. Blocks of other kinds need not be counted, because each END names the kind that it closes.
 */
class MySQLStatement {
public:
    /** Whether the statement contains anything other than whitespace and comments so far. */
    bool hasBegun() const { return !previous.empty(); }

    /** Processes the next word. `before` is the text before the word, and `ahead` is the text after it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead);

    /** Processes an operator or punctuation character. A quoted token is represented by its opening quote. */
    void checkPunctuation(std::string_view punctuation) {
        bracketDepth += (punctuation == "(") - (punctuation == ")");
        previous = punctuation;
    }

    /** Processes a semicolon. Returns true if it is inside the body, where it only ends an inner statement. */
    bool continuesAfterDelimiter();

private:
    void checkKind(std::string_view before, std::string_view word);
    void checkHeader(std::string_view word, std::string_view ahead);
    void checkBody(std::string_view before, std::string_view word, std::string_view ahead);
    bool endsBlock(std::string_view before, std::string_view ahead) const;

    /** Whether the word is a BEGIN that starts a block on a new line, after an unfinished statement or header. */
    bool isBeginOnNewLine(std::string_view before, std::string_view word, std::string_view ahead) const;

    enum {
        Other,
        AfterCreate,
        OtherCreate, ///< a CREATE or ALTER of something other than a program, or with a misspelt PROCEDURE etc.
        Header,
        Body
    } keywordState = Other;
    std::string_view previous; ///< the previous token
    int bracketDepth = 0;
    std::string_view bodyStart; ///< the first keyword of the body; only blocks of this kind are counted
    size_t openBlocks = 0;
    size_t openCases = 0;   ///< CASE expressions
    bool inHandler = false; ///< in a handler declaration, where a block may follow the conditions
};
