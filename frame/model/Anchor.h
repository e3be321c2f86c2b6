#pragma once

#include <string_view>

/**
 * The word or sign of the parsed text that a newly typed word would follow. Whatever holds it holds the new word too,
 * unless it is the parenthesis that closes the holder.
 */
struct Anchor {
    std::string_view word;

    /** The parenthesis that this one closes, if it is one that does. */
    const char *opening = nullptr;

    /**
     * True when the new word belongs to the range from `start` to `end`, its first and last character. Without a start
     * nothing does; without an end the range reaches to the end of the text.
     */
    bool isIn(const char *start, const char *end) const {
        const char *place = word.data();
        bool isWithin = start != nullptr && start <= place && (end == nullptr || place <= end);
        bool closesIt = opening == start && place == end;
        return isWithin && !closesIt;
    }
};
