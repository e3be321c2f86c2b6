#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/mysql/WordSets.h"

/** The lexer helpers for tokens that MySQL writes differently from the other dialects. */
namespace mysql {

/** Reads a word, or a string with a prefix: n'a', X'1F', _utf8mb4 'a', DATE '2024-06-01'. */
TokenType readWordOrString(pANTLR3_LEXER lexer);

/** Reads a number, or an identifier that begins with a digit: 2fa, 0x1F, 1e5, the 12 of t.12. */
TokenType readNumberOrWord(pANTLR3_LEXER lexer);

/**
 * Reads an operator that begins with `-`, or a comment: two or more hyphens before whitespace or the end of the text.
 */
TokenType readHyphen(pANTLR3_LEXER lexer);

} // namespace mysql
