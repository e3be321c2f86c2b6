#pragma once

#include "frame/text/LexerText.h"
#include "frame/text/Quotes.h"
#include "grammars/common/WordSets.h"

/*
 * How the lexers of all dialects read words, numbers and signs. A lexer rule matches the first character; its action
 * calls one of these, which lets the token go on to its end and gives its type.
 */

/** The character after the token so far, or one further on; NUL after the end of the text. */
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

/** Lets the token go on over `count` characters, as far as there are any. */
void skipCharacters(pANTLR3_LEXER lexer, size_t count);

/** Lets the token go on over all characters that `belongs` is true for. */
template <class Test>
void skipWhile(pANTLR3_LEXER lexer, Test belongs) {
    std::string_view ahead = textAhead(lexer);
    size_t count = 0;
    while (count < ahead.size() && belongs(ahead[count]))
        ++count;
    skipTo(lexer, ahead.substr(count));
}

/** Skips blanks and line breaks, which make no token. */
void skipBlanks(pANTLR3_LEXER lexer);

/** Reads a comment to the end of its line, with the line break, which may be a carriage return alone. */
TokenType readLineComment(pANTLR3_LEXER lexer);

/** The token becomes none unless it `isClosed`: a string or comment without its end takes the rest of the text. */
void keepIf(pANTLR3_LEXER lexer, bool isClosed);

/** The same for a comment, which the caret's queries see and the parser does not. */
void hideIf(pANTLR3_LEXER lexer, bool isClosed);

/** Tells keywords, the words that the server's version reserves, and names apart. The token is the whole word. */
TokenType typeOfWord(pANTLR3_LEXER lexer, const Keywords &vocabulary, const WordSets &sets);

/** Reads a word of letters, digits, _ and $. */
TokenType readWord(pANTLR3_LEXER lexer, const Keywords &vocabulary, const WordSets &sets);

/** Reads a number: 12, 1., 1.5E-3, 1e5, but only the 1 of 1..5. */
TokenType readNumber(pANTLR3_LEXER lexer);

/** The same where digits may begin a name, which goes on as long as `belongs` is true: 2fa, 0x1F, 1e5. */
TokenType readNumberOrName(pANTLR3_LEXER lexer, bool (*belongs)(char) = isWordCharacter);

/** Lets the token go on over the string or the name whose quote or bracket comes next. */
void readQuotedAhead(pANTLR3_LEXER lexer, Quoting quoting = Quoting::Plain);

/** Reads a variable: @x, @`x`, @'x'. An at sign without a name is no word. */
void readVariable(pANTLR3_LEXER lexer, Quoting ofStrings);

/** Reads what begins with a period: the number .5, the two periods of 1..5, or the one of t.a and t.2024_06. */
TokenType readPeriod(pANTLR3_LEXER lexer);

/**
 * Reads a string in dollar quotes, or else a word that begins with a dollar sign: $1. Like the next one, it is for the
 * dialects with quoted bodies, and keeps a string that is not closed: that may be a body.
 */
TokenType readDollar(pANTLR3_LEXER lexer);

/** Reads a string that begins with a backslash, as one inside a body may: \'a\'. Any other backslash is no token. */
TokenType readBackslash(pANTLR3_LEXER lexer, Quoting ofPlainStrings);

/** Reads an operator or a punctuation mark. A character that is none makes no token. */
TokenType readOperator(pANTLR3_LEXER lexer);
