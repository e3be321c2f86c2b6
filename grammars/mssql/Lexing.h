#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/mssql/WordSets.h"

/** How the lexer of SQL Server reads what the other dialects write in another way. */
namespace mssql {

/** Reads a word, which may hold # and @, or what it begins: N'a', @[a], $1.50, a GO line. */
TokenType readWordOrString(pANTLR3_LEXER lexer);

/** Reads a number, or 0x1F. But 2fa is a word. */
TokenType readNumberOrWord(pANTLR3_LEXER lexer);

/** Reads what begins with a period. Of the two in db..t the parser gets the second. */
TokenType readPeriods(pANTLR3_LEXER lexer);

} // namespace mssql
