#pragma once

#include <string_view>

/**
 * The token that a word typed at the caret would follow. A range that contains this token would also contain the new
 * word, unless the token is the parenthesis that closes the range.
 */
struct Anchor {
    std::string_view word;

    /** If the token is a closing parenthesis, the position of the matching opening one; otherwise null. */
    const char *opening = nullptr;

    /**
     * True if the new word would be in the range from `start` to `end`, both inclusive. A range with a null `start`
     * contains nothing; a range with a null `end` extends to the end of the text.
     */
    bool isIn(const char *start, const char *end) const {
        const char *position = word.data();
        bool isWithin = start != nullptr && start <= position && (end == nullptr || position <= end);
        bool closesIt = opening == start && position == end;
        return isWithin && !closesIt;
    }
};
