#pragma once

#include <array>
#include <string_view>

#include <antlr3.h>

/** The keywords of a dialect with their token types. They are the names in its vocabulary that begin with KEY_. */
class Keywords {
public:
    /** `names` is the name table that the generator made; the keywords are among its entries `first` to `last`. */
    Keywords(pANTLR3_UINT8 *names, ANTLR3_UINT32 first, ANTLR3_UINT32 last);

    /** The token type of `word`, in any case, or 0 when it is no keyword. */
    ANTLR3_UINT32 typeOf(std::string_view word) const;

private:
    struct Entry {
        std::string_view word;
        ANTLR3_UINT32 type = 0;
    };
    static constexpr size_t Size = 1024;

    static size_t placeOf(std::string_view word);

    std::array<Entry, Size> entries;
    size_t longest = 0;
};
