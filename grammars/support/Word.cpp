#include "grammars/support/Word.h"

#include <algorithm>

#include "frame/text/ScriptText.h"

std::string_view textOf(pANTLR3_COMMON_TOKEN token) {
    if (token == nullptr || token->type == ANTLR3_TOKEN_EOF || token->input == nullptr)
        return {};
    return {reinterpret_cast<const char *>(token->start), static_cast<size_t>(token->stop - token->start + 1)};
}

std::string_view Word::text() const {
    return textOf(ownToken);
}

std::string_view Word::textBefore() const {
    if (text().empty())
        return {};
    auto first = static_cast<const char *>(ownToken->input->data);
    return {first, static_cast<size_t>(text().data() - first)};
}

bool Word::touchesPrevious() const {
    std::string_view before = previous().text();
    return !before.empty() && before.data() + before.size() == text().data();
}

bool Word::startsLine() const {
    return endsAtLineStart(textBefore());
}

size_t Word::indentation() const {
    std::string_view line = textBefore();
    line.remove_prefix(line.find_last_of("\r\n") + 1);
    return std::min(line.find_first_not_of(BlanksOfLine), line.size());
}
