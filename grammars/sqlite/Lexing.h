#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/sqlite/WordSets.h"

/** The lexer helpers for tokens that SQLite writes differently from the other dialects. */
namespace sqlite {

/** Reads a word, or a string with a prefix: X'1F', b'01'. */
TokenType readWordOrString(pANTLR3_LEXER lexer);

/** Reads a name in brackets. If the `]` is missing from the line, the token is just the `[`. */
TokenType readBracket(pANTLR3_LEXER lexer);

} // namespace sqlite
