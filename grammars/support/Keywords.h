#pragma once

#include <array>
#include <initializer_list>
#include <string_view>

#include "frame/text/Ascii.h"
#include "frame/text/ScriptText.h"
#include "grammars/support/TokenSet.h"

/** A hash table from keywords to token types. The build generates one from each dialect's vocabulary. */
class Keywords {
public:
    struct Entry {
        std::string_view word; ///< in upper case
        TokenType type = 0;
    };

    constexpr Keywords(std::initializer_list<Entry> keywords) {
        for (const Entry &keyword : keywords) {
            size_t slot = slotOf(keyword.word);
            while (entries[slot].type != 0)
                slot = (slot + 1) % Size;
            entries[slot] = keyword;
        }
    }

    /** Returns the token type of `word`, ignoring case, or 0 if the word is not in the table. */
    TokenType typeOf(std::string_view word) const {
        for (size_t slot = slotOf(word); entries[slot].type != 0; slot = (slot + 1) % Size) {
            if (isWord(word, entries[slot].word))
                return entries[slot].type;
        }
        return 0;
    }

    /** Iterates over all slots, including the empty ones, whose type is 0. */
    const Entry *begin() const { return entries.data(); }
    const Entry *end() const { return entries.data() + Size; }

private:
    static constexpr size_t Size = 1024;

    static constexpr size_t slotOf(std::string_view word) {
        size_t hash = 0;
        for (char c : word)
            hash = hash * 31 + static_cast<unsigned char>(asciiUpper(c));
        return hash % Size;
    }

    std::array<Entry, Size> entries = {};
};
