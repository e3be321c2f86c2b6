#pragma once

#include <string_view>

/**
 * Tracks the words of a statement to decide whether it is a CREATE TRIGGER whose body is still open.
 *
 * The body starts with BEGIN, and each statement in it ends with a delimiter. An END closes the body if it directly
 * follows such a delimiter or comes before the first statement. Any other END closes a CASE or is an identifier.
 */
class TriggerBody {
public:
    /** Processes the next word of the statement. */
    void checkKeyword(std::string_view word);

    /** Processes a delimiter. Returns true if it is inside the body, where it only ends an inner statement. */
    bool continuesAfterDelimiter();

private:
    enum { Other, AfterCreate, BeforeBody, AfterBegin, InBody, AfterDelimiter } triggerState = Other;
};
