#pragma once

#include <string_view>

/**
 * Follows the words of a T-SQL statement, to know which semicolon ends it.
 *
 * It goes on after the semicolons of its blocks and after one that an ELSE follows. Once it turns out to be a stored
 * program, or to jump to a label or have one, it takes the whole rest of its batch: the server wants that in one piece.
 */
class BatchStatement {
public:
    /** Takes the next word. `before` and `ahead` are the texts around it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead);

    /** Takes a string, with the text after it. */
    void checkString(std::string_view ahead) { afterString = ahead; }

    /** Takes a parenthesis. */
    void open() { ++openParentheses; }
    void close() { openParentheses -= openParentheses > 0; }

    /** Whether no word was read yet, so that a colon starts a line with a command to the client. */
    bool isBeforeStart() const { return keywordState == Start; }

    /** Takes a semicolon; true when the statement goes on after it. */
    bool holdsDelimiter(std::string_view ahead);

    /** Whether the semicolon that ends the statement belongs to it: the server refuses a MERGE without one. */
    bool keepsSemicolon() const { return inMerge; }

private:
    bool isLabel(std::string_view before, std::string_view ahead) const;
    bool isBetweenStrings(std::string_view ahead) const;

    enum { Start, AfterCreate, Inside } keywordState = Start;
    bool inBatchBody = false;
    bool inMerge = false;
    unsigned openBlocks = 0;
    unsigned openCases = 0;
    unsigned openParentheses = 0;
    unsigned wordsAfterAlways = 3; ///< the third is no END of a block: GENERATED ALWAYS AS ROW END
    std::string_view afterString;  ///< the text after the last string since the last semicolon
};
