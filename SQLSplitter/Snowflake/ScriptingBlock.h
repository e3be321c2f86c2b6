#pragma once

#include <string_view>
#include <vector>

#include "SQLSplitter/BlockStart.h"

/**
 * Follows a statement, to know whether it holds a block of Snowflake Scripting that is still open: as the statement
 * itself, or as the body of a procedure, function, task or alert.
 *
 *     CREATE TASK t AS DECLARE n INT; BEGIN n := 1; IF (n > 1) THEN BEGIN ...; END; END IF; END
 *
 * The END of a block always stands where a statement might. So does that of a CASE statement, which may end in the same
 * way; that of a CASE expression never does.
 */
class ScriptingBlock {
public:
    /** Takes the next word of the statement. `before` and `ahead` are the texts around it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
        if (part != Plain || isBlockWord(word) || isWord(word, "CREATE") || isWord(word, "PROCEDURE"))
            followWord(before, word, ahead);
        previous = word;
    }

    /** Takes the next sign; of what is quoted that is the quote. */
    void checkSign(std::string_view sign) {
        bracketDepth += (sign == "(") - (sign == ")");
        previous = sign;
    }

    /** Takes a semicolon; false when it ends the statement. */
    bool holdsDelimiter();

private:
    enum Part {
        Start,
        Create,
        Head, ///< of what may have a block as its body
        Block,
        Plain ///< a statement without a block, or after it
    };
    enum Place { Declarations, Statements };

    void followWord(std::string_view before, std::string_view word, std::string_view ahead);
    Part followBlock(std::string_view word, std::string_view ahead);
    bool isDeclaring() const { return !blockStack.empty() && blockStack.back() == Declarations; }

    Part part = Start;
    std::vector<Place> blockStack; ///< where the open blocks and CASE statements are, the outermost first
    int openCases = 0;             ///< CASE expressions
    int bracketDepth = 0;
    std::string_view previous = ";"; ///< the last word or sign
};
