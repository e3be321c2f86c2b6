#pragma once

#include <string_view>

/**
 * Case conversion follows ASCII rules, whatever the host's locale. In a Turkish locale, the C library's functions would
 * not match `limit` with LIMIT.
 */
constexpr char asciiUpper(char c) {
    return c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c;
}

constexpr char asciiLower(char c) {
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
}

/** Compares like `strcmp`, but treats all letters as lower case. */
int compareIgnoreCase(std::string_view a, std::string_view b);

inline bool equalsIgnoreCase(std::string_view a, std::string_view b) {
    return a.size() == b.size() && compareIgnoreCase(a, b) == 0;
}
