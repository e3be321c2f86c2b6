#pragma once

#include <cstddef>
#include <string_view>

#include "SQLSplitter/MySQL/ProgramBody.h"

/** Follows a statement of the script, to know which delimiters stand in it and do not end it. */
class MySQLStatement {
public:
    /** Whether a version comment is open. What it holds is read like any other text, but no delimiter counts there. */
    bool inVersionComment = false;

    /** Whether there is more of it than blanks and comments. */
    bool hasBegun() const { return place != Start; }

    /** Takes the next word. `before` is the script up to it. */
    void takeWord(std::string_view word, std::string_view before);

    /** Takes a character that belongs to no word, quote or comment. */
    void takeSymbol(char symbol);

    /** Takes the delimiter; true when it does not end the statement. */
    bool holdsDelimiter(std::string_view delimiter);

private:
    void takeKind(std::string_view word);

    enum {
        Start,
        BehindCreate,
        BehindDefiner, ///< where names stand, until the kind comes
        InHead,        ///< of a stored program
        BeforeBody,    ///< which starts at some word
        InBody,
        Other ///< no stored program, or one that is a single plain statement
    } place = Start;
    std::string_view endOfHead;
    bool isFunction = false;
    size_t parentheses = 0; ///< of the head that are open
    ProgramBody body;
};
