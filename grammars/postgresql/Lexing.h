#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/postgresql/WordSets.h"
#include "grammars/support/QuotedBody.h"

/** The lexer actions for the tokens that PostgreSQL writes differently from the other dialects. */
namespace postgresql {

/** Reads a word or an escape string, E'it\'s'. A reserved word outside the vocabulary is an identifier: user, new. */
TokenType readWordOrString(pANTLR3_LEXER lexer);

/** Reads a number. Digits followed by a letter or an underscore are read as a word: 0x1F, 1_000. */
TokenType readNumberOrWord(pANTLR3_LEXER lexer);

/** Reads the operator @, or a placeholder in the script of an extension: @extschema@ is the name extschema. */
TokenType readAtSign(pANTLR3_LEXER lexer);

} // namespace postgresql
