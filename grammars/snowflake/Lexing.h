#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/snowflake/WordSets.h"
#include "grammars/support/QuotedBody.h"

/** The lexer actions that are specific to Snowflake. */
namespace snowflake {

/** Reads a word. Directly after a colon it is a VARIABLE, never a keyword or an alias: v:order, :limit, a::date. */
TokenType readWordOrPath(pANTLR3_LEXER lexer);

/** Reads a number, or a word that begins with digits: 2024_sales. */
TokenType readNumberOrWord(pANTLR3_LEXER lexer);

/** Reads an identifier in double quotes. Directly after a colon it is also a VARIABLE: v:"a b". */
TokenType readQuotedName(pANTLR3_LEXER lexer);

/** Reads a token that begins with a colon. A single colon is part of an operand, since no label ends with one. */
TokenType readColon(pANTLR3_LEXER lexer);

/** Reads a stage with a path, @s/a/b, as one string. Without a path the at sign is dropped, so @s is the table s. */
void readStage(pANTLR3_LEXER lexer);

} // namespace snowflake
