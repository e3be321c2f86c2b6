#include "grammars/support/Keywords.h"

#include <algorithm>

#include "frame/model/Ascii.h"

Keywords::Keywords(pANTLR3_UINT8 *names, ANTLR3_UINT32 first, ANTLR3_UINT32 last) {
    static constexpr std::string_view Prefix = "KEY_";
    for (ANTLR3_UINT32 type = first; type <= last; ++type) {
        std::string_view name = reinterpret_cast<const char *>(names[type]);
        if (name.substr(0, Prefix.size()) != Prefix)
            continue;
        std::string_view word = name.substr(Prefix.size());
        size_t place = placeOf(word);
        while (entries[place].type != 0)
            place = (place + 1) % Size;
        entries[place] = {word, type};
        longest = std::max(longest, word.size());
    }
}

ANTLR3_UINT32 Keywords::typeOf(std::string_view word) const {
    if (word.size() > longest)
        return 0;
    for (size_t place = placeOf(word); entries[place].type != 0; place = (place + 1) % Size) {
        if (equalsIgnoreCase(entries[place].word, word))
            return entries[place].type;
    }
    return 0;
}

size_t Keywords::placeOf(std::string_view word) {
    size_t hash = 0;
    for (char c : word)
        hash = hash * 31 + static_cast<unsigned char>(asciiUpper(c));
    return hash % Size;
}
