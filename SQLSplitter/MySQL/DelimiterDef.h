#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/** A statement delimiter, and the position in the script from which it applies. */
class DelimiterDef {
public:
    /** `text` must not be empty. */
    DelimiterDef(std::string_view text, uint64_t position);

    /**
     * Whether `rest`, a non-empty suffix of the script, starts with the delimiter. Successive calls must not move
     * backwards in the script. The match uses the Knuth-Morris-Pratt algorithm, so each character is read only once,
     * however long the delimiter is and however often the script nearly matches it.
     */
    bool isPrefixOf(std::string_view rest) { return rest[0] == text[0] && matchesAt(rest); }

    /** Resets the matcher, so that `isPrefixOf` can be called for another script or an earlier position. */
    void rewind() { unread = SIZE_MAX; }

    bool isSemicolon() const { return text == std::string_view(";"); }

    const std::string text;
    const uint64_t position;

private:
    bool matchesAt(std::string_view rest);

    /** Returns how many characters of the delimiter match after reading `c`, if `count` characters matched before. */
    size_t advance(size_t count, char c) const;

    /** For each prefix of the delimiter, the length of the longest shorter prefix that is also its suffix. */
    std::vector<size_t> overlaps;
    size_t unread = SIZE_MAX; ///< how many characters at the end of the script have not been read yet
    size_t found = 0;         ///< how many characters of the delimiter match just before the unread text
};
