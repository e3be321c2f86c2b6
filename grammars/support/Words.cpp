#include "grammars/support/Words.h"

#include <algorithm>

#include "frame/model/Ascii.h"

std::string_view textOf(pANTLR3_COMMON_TOKEN token) {
    if (token == nullptr || token->type == ANTLR3_TOKEN_EOF || token->input == nullptr)
        return {};
    return {reinterpret_cast<const char *>(token->start), static_cast<size_t>(token->stop - token->start + 1)};
}

bool isWord(pANTLR3_COMMON_TOKEN token, std::string_view word) {
    return equalsIgnoreCase(textOf(token), word);
}

bool isOneOf(pANTLR3_COMMON_TOKEN token, std::initializer_list<std::string_view> words) {
    std::string_view text = textOf(token);
    return std::any_of(words.begin(), words.end(), [&](std::string_view word) { return equalsIgnoreCase(text, word); });
}
