#pragma once

#include <string_view>
#include <vector>

#include "SQLSplitter/BlockStart.h"

/**
 * Tracks the tokens of a statement to decide whether it contains a Snowflake Scripting block that is still open. The
 * block can be the statement itself, or the body of a procedure, function, task or alert.
 *
 *     CREATE TASK t AS DECLARE n INT; BEGIN n := 1; IF (n > 1) THEN BEGIN ...; END; END IF; END
 *
 * The END of a block always appears where a statement could start. The same is true for a CASE statement, which may
 * also be closed by a bare END. The END of a CASE expression never appears in that position.
 */
class ScriptingBlock {
public:
    /** Processes the next word. `before` is the text before the word, and `ahead` is the text after it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
        if (part != Plain || mayLeadToBlock(word))
            trackWord(before, word, ahead);
        previous = word;
    }

    /** Processes an operator or punctuation character. A quoted token is represented by its opening quote. */
    void checkPunctuation(std::string_view punctuation) {
        bracketDepth += (punctuation == "(") - (punctuation == ")");
        previous = punctuation;
    }

    /** Processes a semicolon. Returns true if the statement continues. */
    bool continuesAfterDelimiter();

private:
    enum Part {
        Start,
        Create,
        Header, ///< the header of an object whose body may be a block
        Block,
        Plain ///< a statement without a block, or whose block has ended
    };
    enum Section { Declarations, Statements };

    static bool mayLeadToBlock(std::string_view word) {
        return isBlockWord(word) || isWord(word, "CREATE") || isWord(word, "PROCEDURE");
    }

    void trackWord(std::string_view before, std::string_view word, std::string_view ahead);
    Part trackBlock(std::string_view word, std::string_view ahead);
    bool startsBody(std::string_view word) const;
    bool isDeclaring() const { return !blockStack.empty() && blockStack.back() == Declarations; }

    Part part = Start;
    std::vector<Section> blockStack; ///< the current section of each open block or CASE statement, outermost first
    int openCases = 0;               ///< CASE expressions
    int bracketDepth = 0;
    std::string_view previous = ";"; ///< the previous token
};
