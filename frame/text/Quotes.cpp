#include "frame/text/Quotes.h"

#include <algorithm>

static bool mayStartEscape(char c) {
    return c == '\'' || c == '\\';
}

Quotes Quotes::inside(Quoting quoting) const {
    Quotes inner = *this;
    if (quoting == Quoting::Escaping)
        inner.escaping |= uint32_t(1) << levels;
    if (quoting == Quoting::Escaping || quoting == Quoting::Plain)
        ++inner.levels;
    return inner;
}

char Quotes::take(std::string_view &text, unsigned level) const {
    if (level == 0 || !mayStartEscape(text.front())) {
        char c = text.front();
        text.remove_prefix(1);
        return c;
    }
    char c = take(text, level - 1);
    // Inside a string, a quote is always the first of a pair: a lone quote would have closed the string.
    bool takesNext = c == '\'' || (c == '\\' && (escaping >> (level - 1) & 1) != 0);
    return takesNext && !text.empty() ? take(text, level - 1) : c;
}

bool Quotes::startsWith(std::string_view text, std::string_view plain) const {
    return std::all_of(plain.begin(), plain.end(), [&](char c) { return !text.empty() && take(text) == c; });
}

std::string_view Quotes::afterOpener(std::string_view text) const {
    while (!text.empty() && take(text) != '\'') {
    }
    return text;
}

std::string_view Quotes::findCloser(std::string_view text, Quoting quoting) const {
    for (;;) {
        text.remove_prefix(std::find_if(text.begin(), text.end(), mayStartEscape) - text.begin());
        if (text.empty())
            return {};
        const char *start = text.data();
        char c = take(text);
        bool isBeforeQuote = startsWith(text, "'");
        bool closes = quoting == Quoting::BackslashPairs ? c == '\\' && isBeforeQuote : c == '\'' && !isBeforeQuote;
        bool takesNext = quoting == Quoting::BackslashPairs
                             ? closes
                             : (c == '\'' && isBeforeQuote) || (c == '\\' && quoting == Quoting::Escaping);
        if (takesNext && !text.empty())
            take(text);
        if (closes)
            return {start, static_cast<size_t>(text.data() - start)};
    }
}
