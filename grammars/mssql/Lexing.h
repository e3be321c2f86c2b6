#pragma once

#include "frame/text/ArgumentSemicolons.h"
#include "grammars/common/Lexing.h"
#include "grammars/mssql/WordSets.h"

/** The lexer actions that are specific to SQL Server. */
namespace mssql {

/** Reads the rest of a string after its opening quote. */
TokenType readString(pANTLR3_LEXER lexer, ArgumentSemicolons &semicolons);

/** Reads a word, which may contain # and @, or another token that starts like a word: N'a', @[a], $1.50, a GO line. */
TokenType readWordOrString(pANTLR3_LEXER lexer, ArgumentSemicolons &semicolons);

/** Reads a number, a binary literal such as 0x1F, or an identifier that begins with digits, such as 2fa. */
TokenType readNumberOrWord(pANTLR3_LEXER lexer);

/** Reads a token that begins with a period. In db..t the first period is hidden from the parser. */
TokenType readPeriods(pANTLR3_LEXER lexer);

} // namespace mssql
