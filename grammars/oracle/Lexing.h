#pragma once

#include "grammars/common/Lexing.h"
#include "grammars/oracle/OpenBlocks.h"
#include "grammars/oracle/WordSets.h"

/** How the lexer of Oracle reads what the other dialects write in another way. */
namespace oracle {

/** A name may hold # too. */
inline bool isNameCharacter(char c) {
    return isWordCharacter(c) || c == '#';
}

/** What the lexer keeps in mind about the text so far. It lies in the lexer, and starts as zeros. */
struct Script {
    /** After the last semicolon or command to the client; null before the first. */
    const char *statementStart;

    /** Whether a word has been read since then. */
    bool hasWord;

    OpenBlocks blocks;

    /** Where the last search for the $THEN or $END of a directive gave up; null before the first. */
    const char *searchedTo;
};

/** Lets the next word be the first one of a statement. */
void endStatement(pANTLR3_LEXER lexer, Script &script);

/**
 * Reads a word, or the string that it begins: n'a', q'[it's]'. Lines for the client make no token, nor do the
 * directives of conditional compilation.
 */
TokenType readWordOrString(pANTLR3_LEXER lexer, Script &script);

/** Reads a bind variable, which is a name: :v, :new, :1. Or the colon alone, or :=. */
TokenType readColon(pANTLR3_LEXER lexer);

/** Reads a database link: @crm, @crm.example.com. An at sign without a name is no word, nor is the line @script. */
void readLink(pANTLR3_LEXER lexer, Script &script);

/** The name after the `<<` that the text starts with; empty when it starts with something else. */
std::string_view nameOfLabel(std::string_view text);

/** Reads a label, <<name>>, or an operator. */
TokenType readLess(pANTLR3_LEXER lexer);

/** Reads an operator, or skips the line for the shell that it begins: !ls */
TokenType readExclamation(pANTLR3_LEXER lexer, Script &script);

/** Reads a division, or the slash that is alone on its line. */
TokenType readSlash(pANTLR3_LEXER lexer, Script &script);

} // namespace oracle
