#include "SQLSplitter/MySQL/DelimiterDef.h"

DelimiterDef::DelimiterDef(std::string_view text, uint64_t position)
    : text(text), position(position), overlaps(text.size() + 1) {
    for (size_t count = 1; count < text.size(); ++count)
        overlaps[count + 1] = advance(overlaps[count], text[count]);
}

size_t DelimiterDef::advance(size_t count, char c) const {
    while (count > 0 && (count == text.size() || text[count] != c))
        count = overlaps[count];
    return count + (text[count] == c);
}

bool DelimiterDef::matchesAt(std::string_view rest) {
    if (rest.size() < text.size())
        return false;
    if (unread > rest.size()) {
        unread = rest.size();
        found = 0;
    }
    for (; unread > rest.size() - text.size(); --unread)
        found = advance(found, rest[rest.size() - unread]);
    return found == text.size();
}
