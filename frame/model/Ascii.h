#pragma once

#include <string_view>

/**
 * Letters are compared by ASCII rules, whatever the locale of the host's process: in a Turkish one, the run time's
 * functions would not take `limit` for LIMIT.
 */
constexpr char asciiUpper(char c) {
    return c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c;
}

constexpr char asciiLower(char c) {
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
}

/** Below, at or above zero as `a` sorts before, with or after `b`; letters count as lower case. */
int compareIgnoreCase(std::string_view a, std::string_view b);

inline bool equalsIgnoreCase(std::string_view a, std::string_view b) {
    return a.size() == b.size() && compareIgnoreCase(a, b) == 0;
}
