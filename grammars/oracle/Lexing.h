#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/oracle/OpenBlocks.h"
#include "grammars/oracle/WordSets.h"

/** The lexer actions for the tokens that Oracle writes differently from the other dialects. */
namespace oracle {

/** A name may also contain `#`. */
inline bool isNameCharacter(char c) {
    return isWordCharacter(c) || c == '#';
}

/** The lexer's state. It is part of the lexer's context, which ANTLR fills with zeros without calling a constructor. */
struct Script {
    /** Where the current statement starts: after the last semicolon, slash line or client command. Initially null. */
    const char *statementStart;

    /** Whether a word has been read in the current statement. */
    bool hasWord;

    OpenBlocks blocks;

    /** Where the last search for the $THEN or $END of a directive gave up. Initially null. */
    const char *searchedTo;
};

/** Records that the next word starts a statement. */
void endStatement(pANTLR3_LEXER lexer, Script &script);

/**
 * Reads a word, or a string with a prefix: n'a', q'[it's]'. Client commands and conditional compilation directives are
 * skipped without producing a token.
 */
TokenType readWordOrString(pANTLR3_LEXER lexer, Script &script);

/** Reads `:`, `:=` or a bind variable. An unquoted bind variable is an identifier: `:v`, `:new`, `:1`. */
TokenType readColon(pANTLR3_LEXER lexer);

/** Reads a database link: @crm, @crm.example.com. A lone `@` and the command `@script` produce no token. */
void readLink(pANTLR3_LEXER lexer, Script &script);

/** If the text starts with `<<`, returns the name that follows. Otherwise the result is empty. */
std::string_view nameOfLabel(std::string_view text);

/** Reads a label, <<name>>, or an operator. */
TokenType readLess(pANTLR3_LEXER lexer);

/** Reads an operator, or skips a shell command: `!ls`. */
TokenType readExclamation(pANTLR3_LEXER lexer, Script &script);

/** Reads the division operator, or a slash alone on its line, which ends the batch. */
TokenType readSlash(pANTLR3_LEXER lexer, Script &script);

} // namespace oracle
