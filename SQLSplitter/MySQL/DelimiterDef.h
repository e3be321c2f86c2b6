#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/** What ends the statements from a place of the script on. */
class DelimiterDef {
public:
    /** `text` is not empty. */
    DelimiterDef(std::string_view text, uint64_t position);

    /**
     * Whether the rest of a script starts with the delimiter. The places asked about never go back; then each character
     * is read once, however long the delimiter is and however often the script nearly repeats it.
     */
    bool starts(std::string_view rest) { return rest[0] == text[0] && readUpToEnd(rest); }

    /** Lets `starts` be asked about another script, or about an earlier place. */
    void rewind() { unread = SIZE_MAX; }

    bool isSemicolon() const { return text == std::string_view(";"); }

    const std::string text;
    const uint64_t position;

private:
    bool readUpToEnd(std::string_view rest);

    /** How much of the delimiter a text ends with that had `count` of its characters at its end, and then gets `c`. */
    size_t advance(size_t count, char c) const;

    std::vector<size_t> overlaps; ///< for each beginning of the text, the longest shorter one that it ends with
    size_t unread = SIZE_MAX;     ///< the number of characters at the end of the script that were not read yet
    size_t found = 0;             ///< how much of the delimiter stands right before them
};
