#include "frame/dialects/CopiedTokens.h"

#include <algorithm>

void CopiedTokens::add(std::string_view word) {
    if (!word.empty())
        tokens.push_back({word.data(), static_cast<uint32_t>(word.size())});
}

void CopiedTokens::add(const TokenList &words, size_t index) {
    std::string_view word = words.at(index);
    if (!word.empty())
        tokens.push_back(
            {word.data(), static_cast<uint32_t>(word.size()), words.isHidden(index), words.beginsTable(index)});
}

void CopiedTokens::add(const TokenList &words) {
    for (size_t i = 0; i < words.size(); ++i)
        add(words, i);
}

void CopiedTokens::surroundWith(const TokenList &outer) {
    // A walker may come to the bodies in another order than the text has them.
    auto isBefore = [](const Token &a, const Token &b) { return a.start < b.start; };
    if (!std::is_sorted(tokens.begin(), tokens.end(), isBefore))
        std::sort(tokens.begin(), tokens.end(), isBefore);

    const size_t inner = tokens.size();
    size_t next = 0;
    for (size_t i = 0; i < outer.size(); ++i) {
        std::string_view word = outer.at(i);
        while (next < inner && tokens[next].start + tokens[next].length <= word.data())
            ++next;
        if (next == inner || tokens[next].start >= word.data() + word.size())
            add(outer, i);
    }
    std::inplace_merge(tokens.begin(), tokens.begin() + inner, tokens.end(), isBefore);
}
