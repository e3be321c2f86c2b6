#include "frame/text/ScriptText.h"

#include <algorithm>

static constexpr std::string_view LineBreaks = "\r\n";
static constexpr std::string_view Whitespace = " \t\f\r\n";

/** Returns the text from `position` on; empty if `position` is beyond the end. */
static std::string_view from(std::string_view text, size_t position) {
    return text.substr(std::min(position, text.size()));
}

static bool startsWith(std::string_view text, std::string_view beginning) {
    return text.substr(0, beginning.size()) == beginning;
}

static bool endsWith(std::string_view text, std::string_view end) {
    return text.size() >= end.size() && text.substr(text.size() - end.size()) == end;
}

std::string_view firstWord(std::string_view text) {
    auto end = std::find_if_not(text.begin(), text.end(), isWordCharacter);
    return text.substr(0, static_cast<size_t>(end - text.begin()));
}

bool endsAtLineStart(std::string_view text) {
    size_t last = text.find_last_not_of(InlineWhitespace);
    return last == std::string_view::npos || LineBreaks.find(text[last]) != std::string_view::npos;
}

bool startsAtLineEnd(std::string_view text) {
    size_t first = text.find_first_not_of(InlineWhitespace);
    return first == std::string_view::npos || LineBreaks.find(text[first]) != std::string_view::npos;
}

std::string_view after(std::string_view text, std::string_view end) {
    size_t position = text.find(end);
    return position == std::string_view::npos ? std::string_view() : text.substr(position + end.size());
}

std::string_view afterEscaped(std::string_view text, char quote) {
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == quote)
            return text.substr(i + 1);
        i += text[i] == '\\';
    }
    return {};
}

std::string_view afterQuoted(std::string_view text, char quote) {
    for (;; text.remove_prefix(1)) {
        text = after(text, std::string_view(&quote, 1));
        if (text.empty() || text[0] != quote)
            return text;
    }
}

std::string_view afterQuotedEscaped(std::string_view text, char quote) {
    for (;; text.remove_prefix(1)) {
        text = afterEscaped(text, quote);
        if (text.empty() || text[0] != quote)
            return text;
    }
}

/** Returns the first character of a text in UTF-8, where it has up to four bytes. */
static std::string_view firstCharacter(std::string_view text) {
    size_t size = 1;
    if ((text[0] & 0xC0) == 0xC0) {
        while (size < std::min<size_t>(text.size(), 4) && (text[size] & 0xC0) == 0x80)
            ++size;
    }
    return text.substr(0, size);
}

std::string_view afterCustomQuotes(std::string_view text) {
    static constexpr std::string_view Opening = "[{(<", Closing = "]})>";
    if (text.size() < 2)
        return {};
    size_t pair = Opening.find(text[1]);
    std::string_view delimiter =
        pair == std::string_view::npos ? firstCharacter(text.substr(1)) : Closing.substr(pair, 1);
    for (size_t quote = text.find('\'', 2); quote != std::string_view::npos; quote = text.find('\'', quote + 1)) {
        std::string_view contents = text.substr(2, quote - 2);
        // Latin-1 can look like UTF-8: q'\xDC\xA7 5\xDC'. Its delimiter is only the first byte, which in UTF-8 is never
        // followed by a quote.
        if (endsWith(contents, delimiter) || endsWith(contents, delimiter.substr(0, 1)))
            return text.substr(quote + 1);
    }
    return {};
}

std::string_view afterDollarQuoted(std::string_view text) {
    size_t end = 1;
    while (end < text.size() && text[end] != '$' && isWordCharacter(text[end]))
        ++end;
    bool isParameter = end > 1 && text[1] >= '0' && text[1] <= '9';
    if (isParameter || end >= text.size() || text[end] != '$')
        return text.substr(1);
    return after(text.substr(end + 1), text.substr(0, end + 1));
}

std::string_view afterNestedComment(std::string_view text) {
    size_t open = 1;
    while (open > 0 && !text.empty()) {
        bool opens = startsWith(text, "/*");
        bool closes = startsWith(text, "*/");
        open += opens;
        open -= closes;
        text = from(text, opens || closes ? 2 : 1);
    }
    return open == 0 ? text : std::string_view();
}

std::string_view fromLineBreak(std::string_view text) {
    return from(text, text.find_first_of(LineBreaks));
}

std::string_view afterGoCount(std::string_view text) {
    std::string_view rest = text;
    for (std::string_view characters : {InlineWhitespace, std::string_view("0123456789"), InlineWhitespace})
        rest = from(rest, rest.find_first_not_of(characters));
    std::string_view restOfLine = rest.substr(0, rest.find_first_of(LineBreaks));
    return afterComments(restOfLine, DashComments | NestedComments).empty() ? rest : std::string_view();
}

bool endsWithScheme(std::string_view text) {
    return text.size() > 1 && text.back() == ':' && isWordCharacter(text[text.size() - 2]);
}

std::string_view afterUrl(std::string_view text) {
    return from(text, text.find_first_of("; \t\f\r\n"));
}

static bool startsWithLineComment(std::string_view text, unsigned comments) {
    if (startsWith(text, "--"))
        return (comments & DashComments) || ((comments & SpacedDashComments) && startsWithWhitespace(text.substr(2)));
    return ((comments & SlashComments) && startsWith(text, "//")) ||
           ((comments & HashComments) && startsWith(text, "#"));
}

std::string_view afterComments(std::string_view text, unsigned comments) {
    for (;;) {
        text = from(text, text.find_first_not_of(Whitespace));
        if (startsWithLineComment(text, comments))
            text = fromLineBreak(text);
        else if ((comments & NestedComments) && startsWith(text, "/*"))
            text = afterNestedComment(text.substr(2));
        else if ((comments & BlockComments) && startsWith(text, "/*"))
            text = after(text.substr(2), "*/");
        else
            return text;
    }
}
