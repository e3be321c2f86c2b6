#include "grammars/support/Word.h"

std::string_view textOf(pANTLR3_COMMON_TOKEN token) {
    if (token == nullptr || token->type == ANTLR3_TOKEN_EOF || token->input == nullptr)
        return {};
    return {reinterpret_cast<const char *>(token->start), static_cast<size_t>(token->stop - token->start + 1)};
}

std::string_view Word::text() const {
    return textOf(ownToken);
}

bool Word::touchesPrevious() const {
    std::string_view before = previous().text();
    return !before.empty() && before.data() + before.size() == text().data();
}
