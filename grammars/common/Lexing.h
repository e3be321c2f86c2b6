#pragma once

#include "frame/text/LexerText.h"
#include "frame/text/Quotes.h"
#include "grammars/common/WordSets.h"

/*
 * Helpers that the lexers of all dialects use to read words, numbers and operators. A lexer rule matches the first
 * character of a token. Its action then calls one of these functions, which consumes the rest of the token and, in most
 * cases, returns the token type.
 */

/** The character `distance` positions after the text matched so far (0 is the next one), or NUL past the end. */
inline char characterAhead(pANTLR3_LEXER lexer, size_t distance = 0) {
    std::string_view ahead = textAhead(lexer);
    return distance < ahead.size() ? ahead[distance] : '\0';
}

/** The character before the token, or NUL. */
inline char characterBefore(pANTLR3_LEXER lexer) {
    std::string_view before = textBefore(lexer);
    return before.empty() ? '\0' : before.back();
}

constexpr bool isDigit(char c) {
    return c >= '0' && c <= '9';
}

/** Extends the token by `count` characters, or to the end of the text if fewer remain. */
void skipCharacters(pANTLR3_LEXER lexer, size_t count);

/** Skips whitespace, including line breaks, without creating a token. */
void skipWhitespace(pANTLR3_LEXER lexer);

/** Reads a comment through the end of its line. The line break may be LF, CR LF or a lone CR. */
TokenType readLineComment(pANTLR3_LEXER lexer);

/** Discards the token unless `isClosed`. An unclosed string or comment has consumed the rest of the text. */
void keepIf(pANTLR3_LEXER lexer, bool isClosed);

/** Like `keepIf`, but puts the token on the hidden channel: completion sees comments, and the parser does not. */
void hideIf(pANTLR3_LEXER lexer, bool isClosed);

/** Classifies the word just matched as a keyword, a word that this server version reserves, or an identifier. */
TokenType typeOfWord(pANTLR3_LEXER lexer, const Keywords &vocabulary, const WordSets &sets);

/** Reads a word of letters, digits, _ and $. */
TokenType readWord(pANTLR3_LEXER lexer, const Keywords &vocabulary, const WordSets &sets);

/** Reads a number: 12, 1., 1.5E-3, 1e5, but only the 1 of 1..5. */
TokenType readNumber(pANTLR3_LEXER lexer);

/**
 * Like `readNumber`, for dialects where a name may begin with digits. If `belongs` is true for the character after the
 * digits, the token is an identifier: 2fa, 0x1F, 1e5.
 */
TokenType readNumberOrName(pANTLR3_LEXER lexer, bool (*belongs)(char) = isWordCharacter);

/** Extends the token over the string or quoted name whose opening quote or bracket is the next character. */
void readQuotedAhead(pANTLR3_LEXER lexer, Quoting quoting = Quoting::Plain);

/** Reads a variable: @x, @`x`, @'x'. An at sign without a name is discarded. */
void readVariable(pANTLR3_LEXER lexer, Quoting ofStrings);

/** Reads a token that begins with a period: the number .5, the `..` of 1..5, or the period in t.a and t.2024_06. */
TokenType readPeriod(pANTLR3_LEXER lexer);

/**
 * Reads a dollar-quoted string, or else an identifier that begins with a dollar sign: $1. This function and
 * `readBackslash` serve the dialects with quoted bodies. Both keep an unclosed string, because it may be a body that is
 * still being typed.
 */
TokenType readDollar(pANTLR3_LEXER lexer);

/** Reads a string that begins with a backslash, as in a quoted body: \'a\'. Any other backslash is discarded. */
TokenType readBackslash(pANTLR3_LEXER lexer, Quoting ofPlainStrings);

/** Reads an operator or a punctuation mark. Any other character is discarded. */
TokenType readOperator(pANTLR3_LEXER lexer);
