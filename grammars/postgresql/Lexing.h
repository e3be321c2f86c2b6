#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/postgresql/WordSets.h"
#include "grammars/support/QuotedBody.h"

/** How the lexer of PostgreSQL reads what the other dialects write in another way. */
namespace postgresql {

/** Reads a word, or the string that it begins: E'it\'s'. A reserved word that no rule knows is a name: user, new. */
TokenType readWordOrString(pANTLR3_LEXER lexer);

/** Reads a number. But 0x1F and 1_000 are words. */
TokenType readNumberOrWord(pANTLR3_LEXER lexer);

/** Reads the operator @, or a placeholder in the script of an extension: @extschema@ is the name extschema. */
TokenType readAtSign(pANTLR3_LEXER lexer);

} // namespace postgresql
