#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/sqlite/WordSets.h"

/** How the lexer of SQLite reads what the other dialects write in another way. */
namespace sqlite {

/** Reads a word, or the string that it begins: X'1F', b'01'. */
TokenType readWordOrString(pANTLR3_LEXER lexer);

/** Reads a name in brackets. While the closing one is missing on its line, the opening one is a sign. */
TokenType readBracket(pANTLR3_LEXER lexer);

} // namespace sqlite
