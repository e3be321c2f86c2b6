#pragma once

#include <cstddef>
#include <string_view>

/**
 * Follows the words of a statement, to know whether the body of a stored program is open: its semicolons do not end it.
 *
 *     CREATE PROCEDURE p() BEGIN IF a THEN BEGIN ...; END; END IF; SELECT b AS end; END
 *
 * The body is one block, and is closed when as many blocks of its kind have ended as were opened. Blocks of the other
 * kinds need no counting, since an END says which one of them it ends.
 */
class MySQLStatement {
public:
    /** Whether there is more of it than blanks and comments. */
    bool hasBegun() const { return !previous.empty(); }

    /** Takes the next word. `before` and `ahead` are the texts around it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead);

    /** Takes the next sign; of what is quoted that is the quote. */
    void checkSign(std::string_view sign) {
        bracketDepth += (sign == "(") - (sign == ")");
        previous = sign;
    }

    /** Takes a semicolon; true when it stands in the body and ends nothing but a statement there. */
    bool holdsDelimiter();

private:
    void checkKind(std::string_view before, std::string_view word);
    void checkHead(std::string_view word, std::string_view ahead);
    void checkBody(std::string_view before, std::string_view word, std::string_view ahead);
    bool endsBlock(std::string_view before, std::string_view ahead) const;

    /** Whether the word is a BEGIN that starts a block, although nothing above it ends a statement or a head. */
    bool beginsBelow(std::string_view before, std::string_view word, std::string_view ahead) const;

    enum {
        Other,
        AfterCreate,
        OtherCreate, ///< of what is no program, unless its kind is misspelt
        Head,
        Body
    } keywordState = Other;
    std::string_view previous; ///< the last word or sign
    int bracketDepth = 0;
    std::string_view bodyStart; ///< the keyword that the body starts with, and each block that counts
    size_t openBlocks = 0;
    size_t openCases = 0;   ///< CASE expressions
    bool inHandler = false; ///< a block may start after the conditions of the handler
};
