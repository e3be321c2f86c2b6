#pragma once

#include <array>
#include <initializer_list>
#include <string_view>

#include "frame/model/Ascii.h"
#include "frame/text/ScriptText.h"
#include "grammars/support/TokenSet.h"

/** The words of a vocabulary with their token types. The build writes one such table for each dialect. */
class Keywords {
public:
    struct Entry {
        std::string_view word; ///< in capitals
        TokenType type = 0;
    };

    constexpr Keywords(std::initializer_list<Entry> keywords) {
        for (const Entry &keyword : keywords) {
            size_t place = placeOf(keyword.word);
            while (entries[place].type != 0)
                place = (place + 1) % Size;
            entries[place] = keyword;
        }
    }

    /** The token type of `word`, in any case, or 0 when it is not in the table. */
    TokenType typeOf(std::string_view word) const {
        for (size_t place = placeOf(word); entries[place].type != 0; place = (place + 1) % Size) {
            if (isWord(word, entries[place].word))
                return entries[place].type;
        }
        return 0;
    }

    /** All entries, and empty ones between them. */
    const Entry *begin() const { return entries.data(); }
    const Entry *end() const { return entries.data() + Size; }

private:
    static constexpr size_t Size = 1024;

    static constexpr size_t placeOf(std::string_view word) {
        size_t hash = 0;
        for (char c : word)
            hash = hash * 31 + static_cast<unsigned char>(asciiUpper(c));
        return hash % Size;
    }

    std::array<Entry, Size> entries = {};
};
