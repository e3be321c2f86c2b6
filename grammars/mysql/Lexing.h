#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/mysql/WordSets.h"

/** How the lexer of MySQL reads what the other dialects write in another way. */
namespace mysql {

/** Reads a word, or the string that it begins: n'a', X'1F', _utf8mb4 'a', DATE '2024-06-01'. */
TokenType readWordOrString(pANTLR3_LEXER lexer);

/** Reads a number. But 2fa, 0x1F, 1e5 and the 12 of t.12 are words. */
TokenType readNumberOrWord(pANTLR3_LEXER lexer);

/** Reads a minus, or a comment: two hyphens or more with a blank, a line's end or the text's end after them. */
TokenType readHyphen(pANTLR3_LEXER lexer);

} // namespace mysql
