#pragma once

#include <string_view>

/**
 * The word or sign of the parsed text that a newly typed word would follow. Whatever holds it holds the new word, unless
 * it is the parenthesis that closes it.
 */
struct Anchor {
    std::string_view word;

    /** The parenthesis that this one closes, if it is one that does. */
    const char *opening = nullptr;

    /** Tells it for a range, given by its first and last character. It may lack an end, but nothing is in one without a start. */
    bool isIn(const char *start, const char *end) const {
        const char *place = word.data();
        bool isWithin = start != nullptr && start <= place && (end == nullptr || place <= end);
        bool closesIt = opening == start && place == end;
        return isWithin && !closesIt;
    }
};
