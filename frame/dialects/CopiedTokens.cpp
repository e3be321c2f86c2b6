#include "frame/dialects/CopiedTokens.h"

#include <algorithm>

void CopiedTokens::add(std::string_view token) {
    if (!token.empty())
        tokens.push_back({token.data(), static_cast<uint32_t>(token.size())});
}

void CopiedTokens::add(const TokenList &source, size_t index) {
    std::string_view token = source.at(index);
    if (!token.empty())
        tokens.push_back(
            {token.data(), static_cast<uint32_t>(token.size()), source.isHidden(index), source.beginsTable(index)});
}

void CopiedTokens::add(const TokenList &source) {
    for (size_t i = 0; i < source.size(); ++i)
        add(source, i);
}

void CopiedTokens::surroundWith(const TokenList &outer) {
    // The walker does not always visit the bodies in text order.
    auto isBefore = [](const Token &a, const Token &b) { return a.start < b.start; };
    if (!std::is_sorted(tokens.begin(), tokens.end(), isBefore))
        std::sort(tokens.begin(), tokens.end(), isBefore);

    const size_t inner = tokens.size();
    size_t next = 0;
    for (size_t i = 0; i < outer.size(); ++i) {
        std::string_view token = outer.at(i);
        while (next < inner && tokens[next].start + tokens[next].length <= token.data())
            ++next;
        if (next == inner || tokens[next].start >= token.data() + token.size())
            add(outer, i);
    }
    std::inplace_merge(tokens.begin(), tokens.begin() + inner, tokens.end(), isBefore);
}
