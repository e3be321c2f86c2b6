#pragma once

#include <string_view>

#include "frame/text/ScriptText.h"

/** Whether the word is one that a block starts with. */
inline bool isBlockWord(std::string_view word) {
    return isWord(word, "BEGIN") || isWord(word, "DECLARE");
}

/**
 * Whether a BEGIN or DECLARE in the middle of a statement starts a block, so that the statement above it lacks its
 * semicolon. It does as the first word of a line, unless its neighbours shows it to be a name.
 *
 * `before` is the text before the word, `previous` the last word or sign in it, and `next` the text after the word
 * without the blanks and comments that it starts with.
 */
bool startsBlockBelow(std::string_view before, std::string_view previous, std::string_view next);
