#pragma once

#include <string_view>

/**
 * True when a word typed behind `anchor`, a word or sign of the parsed text, belongs to what reaches from `start` to
 * `end`, its first and last character. Without a start nothing does; without an end everything behind the start does.
 * A closing parenthesis ends what the parenthesis at `start` opened, so a word behind it lies outside.
 */
inline bool spanHolds(const char *start, const char *end, std::string_view anchor) {
    if (start == nullptr || anchor.data() < start || (end != nullptr && anchor.data() > end))
        return false;
    bool closed = anchor.data() == end && *start == '(' && anchor == ")";
    return !closed;
}
