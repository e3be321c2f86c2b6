#pragma once

#include <string_view>

/**
 * Follows the words of a statement, to know whether it is a CREATE TRIGGER whose body is open.
 *
 * The body starts with BEGIN, and its statements end with delimiters of their own. It is closed by an END right after
 * one of these or before the first statement; any other END belongs to a CASE or is a name.
 */
class TriggerBody {
public:
    /** Takes the next word of the statement. */
    void checkKeyword(std::string_view word);

    /** Takes a delimiter; true when it stands in the body and ends nothing but a statement there. */
    bool holdsDelimiter();

private:
    enum { Other, AfterCreate, BeforeBody, AfterBegin, InBody, AfterDelimiter } triggerState = Other;
};
