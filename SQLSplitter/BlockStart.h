#pragma once

#include <string_view>

#include "frame/text/ScriptText.h"

/** Whether the word is a keyword that can start a block. */
inline bool isBlockWord(std::string_view word) {
    return isWord(word, "BEGIN") || isWord(word, "DECLARE");
}

/**
 * Whether a BEGIN or DECLARE in the middle of a statement starts a block, which means that the text before it is
 * missing a semicolon. The keyword starts a block if it is the first word on its line, unless its neighbours show that
 * it is an identifier.
 *
 * `before` is the text before the keyword, and `previous` is the last token of that text. `next` is the text after the
 * keyword, without leading whitespace and comments.
 */
bool startsBlockOnNewLine(std::string_view before, std::string_view previous, std::string_view next);
