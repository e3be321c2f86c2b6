#include "frame/dialects/CopiedTokens.h"

#include <algorithm>

void CopiedTokens::add(std::string_view word, bool isHidden) {
    if (!word.empty())
        tokens.push_back({word.data(), static_cast<uint32_t>(word.size()), isHidden});
}

void CopiedTokens::add(const TokenList &words) {
    for (size_t i = 0; i < words.size(); ++i)
        add(words.at(i), words.isHidden(i));
}

void CopiedTokens::surroundWith(const TokenList &outer) {
    std::vector<Token> inner;
    inner.swap(tokens);
    // A walker may come to the bodies in another order than the text has them.
    auto isBefore = [](const Token &a, const Token &b) { return a.start < b.start; };
    if (!std::is_sorted(inner.begin(), inner.end(), isBefore))
        std::sort(inner.begin(), inner.end(), isBefore);

    tokens.reserve(inner.size() + outer.size());
    auto next = inner.begin();
    for (size_t i = 0; i < outer.size(); ++i) {
        std::string_view word = outer.at(i);
        for (; next != inner.end() && next->start < word.data() + word.size(); ++next)
            tokens.push_back(*next);
        if (tokens.empty() || tokens.back().start + tokens.back().length <= word.data())
            add(word, outer.isHidden(i));
    }
    tokens.insert(tokens.end(), next, inner.end());
}
