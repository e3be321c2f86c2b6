#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/snowflake/WordSets.h"
#include "grammars/support/QuotedBody.h"

/** How the lexer of Snowflake reads what the other dialects write in another way. */
namespace snowflake {

/** Reads a word. Right after a colon it is an operand and no alias, whatever it spells: v:order, :limit, a::date. */
TokenType readWordOrPath(pANTLR3_LEXER lexer);

/** Reads a number, or a word that begins with digits: 2024_sales. */
TokenType readNumberOrWord(pANTLR3_LEXER lexer);

/** Reads a name in double quotes, which after a colon is such an operand too. */
TokenType readQuotedName(pANTLR3_LEXER lexer);

/** Reads what begins with a colon. One that stands alone is a part of an operand: there are no labels. */
TokenType readColon(pANTLR3_LEXER lexer);

/** Reads a stage with a path as one string. The at sign of any other is no word, so that @s is the table s. */
void readStage(pANTLR3_LEXER lexer);

} // namespace snowflake
