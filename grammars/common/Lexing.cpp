#include "grammars/common/Lexing.h"

#include <algorithm>

#include "frame/ReservedWords.h"
#include "grammars/support/QuotedBody.h"
#include "grammars/support/WordStream.h"

struct Punctuator {
    std::string_view text;
    TokenType type;
};

/** The most frequent come first, and each comes before any entry that is a prefix of it. */
static constexpr Punctuator Punctuators[] = {
    {",", COMMA},      {"(", LPAREN},      {")", RPAREN},         {";", SEMICOLON},     {"=>", OPERATOR},
    {"=", EQUAL},      {"*", ASTERISK},    {"+", PLUS},           {"->>", OPERATOR},    {"->", OPERATOR},
    {"-", MINUS},      {"/", SOLIDUS},     {"<=>", NULL_EQUAL},   {"<=", LESS_EQUAL},   {"<>", NOT_EQUAL},
    {"<<", LSHIFT},    {"<", LESS},        {">=", GREATER_EQUAL}, {">>", RSHIFT},       {">", GREATER},
    {"!=", NOT_EQUAL}, {"!", EXCLAMATION}, {":=", ASSIGN},        {"::", DOUBLE_COLON}, {":", COLON},
    {"||", OR},        {"|", BIT_OR},      {"&&", AND},           {"&", BIT_AND},       {"^", BIT_XOR},
    {"~", BIT_NOT},    {"%", PERCENT},     {"?", QUESTION},       {"[", LBRACKET},      {"]", RBRACKET},
};

static void discardToken(pANTLR3_LEXER lexer) {
    lexer->rec->state->token = &lexer->rec->state->tokSource->skipToken;
}

void skipCharacters(pANTLR3_LEXER lexer, size_t count) {
    std::string_view ahead = textAhead(lexer);
    skipTo(lexer, ahead.substr(std::min(count, ahead.size())));
}

void skipWhitespace(pANTLR3_LEXER lexer) {
    skipWhile(lexer, [](char c) { return c == ' ' || c == '\t' || c == '\n' || c == '\f' || c == '\r'; });
    discardToken(lexer);
}

TokenType readLineComment(pANTLR3_LEXER lexer) {
    skipLine(lexer);
    bool isCrLf = characterAhead(lexer) == '\r' && characterAhead(lexer, 1) == '\n';
    skipCharacters(lexer, isCrLf ? 2 : 1);
    hideIf(lexer, /*isClosed=*/true);
    return SL_COMMENT;
}

void keepIf(pANTLR3_LEXER lexer, bool isClosed) {
    if (!isClosed)
        discardToken(lexer);
}

void hideIf(pANTLR3_LEXER lexer, bool isClosed) {
    lexer->rec->state->channel = HIDDEN;
    keepIf(lexer, isClosed);
}

TokenType typeOfWord(pANTLR3_LEXER lexer, const Keywords &vocabulary, const WordSets &sets) {
    std::string_view word = matched(lexer);
    TokenType keyword = vocabulary.typeOf(word);
    setKeyword(lexer, keyword);
    if (sets.names.has(keyword))
        return IDENT;
    if (sets.keywords.has(keyword))
        return keyword;
    if (!is_reserved_word(static_cast<const ZerudParser *>(lexer->rec->state->userp), word))
        return IDENT;
    return keyword != 0 ? keyword : RESERVED;
}

TokenType readWord(pANTLR3_LEXER lexer, const Keywords &vocabulary, const WordSets &sets) {
    skipWhile(lexer, isWordCharacter);
    return typeOfWord(lexer, vocabulary, sets);
}

/** Skips an exponent such as E-3, and returns whether there was one. */
static bool skipExponent(pANTLR3_LEXER lexer) {
    size_t firstDigit = characterAhead(lexer, 1) == '+' || characterAhead(lexer, 1) == '-' ? 2 : 1;
    if (asciiUpper(characterAhead(lexer)) != 'E' || !isDigit(characterAhead(lexer, firstDigit)))
        return false;
    skipCharacters(lexer, firstDigit);
    skipWhile(lexer, isDigit);
    return true;
}

static TokenType readFraction(pANTLR3_LEXER lexer) {
    skipWhile(lexer, isDigit);
    skipExponent(lexer);
    return FLOAT;
}

TokenType readNumber(pANTLR3_LEXER lexer) {
    skipWhile(lexer, isDigit);
    if (characterAhead(lexer) != '.' || characterAhead(lexer, 1) == '.')
        return skipExponent(lexer) ? FLOAT : INTEGER;
    skipCharacters(lexer, 1);
    return readFraction(lexer);
}

TokenType readNumberOrName(pANTLR3_LEXER lexer, bool (*belongs)(char)) {
    skipWhile(lexer, isDigit);
    if (!belongs(characterAhead(lexer)))
        return readNumber(lexer);
    skipWhile(lexer, belongs);
    return IDENT;
}

void readQuotedAhead(pANTLR3_LEXER lexer, Quoting quoting) {
    const char closing = characterAhead(lexer) == '[' ? ']' : characterAhead(lexer);
    skipCharacters(lexer, 1);
    keepIf(lexer, quoting == Quoting::Escaping ? skipQuotedEscaped(lexer, closing) : skipQuoted(lexer, closing));
}

void readVariable(pANTLR3_LEXER lexer, Quoting ofStrings) {
    const char next = characterAhead(lexer);
    if (next == '`' || next == '\'' || next == '"')
        return readQuotedAhead(lexer, next == '`' ? Quoting::Plain : ofStrings);
    skipWhile(lexer, isWordCharacter);
    keepIf(lexer, isWordCharacter(next));
}

TokenType readPeriod(pANTLR3_LEXER lexer) {
    if (characterAhead(lexer) == '.') {
        skipCharacters(lexer, 1);
        return OPERATOR;
    }
    char before = characterBefore(lexer);
    bool isAfterName = isWordCharacter(before) || before == '`' || before == '"' || before == ']';
    return isDigit(characterAhead(lexer)) && !isAfterName ? readFraction(lexer) : PERIOD;
}

TokenType readDollar(pANTLR3_LEXER lexer) {
    skipDollarQuoted(lexer);
    if (matched(lexer).size() > 1)
        return STRING;
    skipWhile(lexer, isWordCharacter);
    return IDENT;
}

TokenType readBackslash(pANTLR3_LEXER lexer, Quoting ofPlainStrings) {
    if (quotesOf(lexer).startsWith(textFromToken(lexer), "'"))
        skipString(lexer, ofPlainStrings);
    else if (quotesOf(lexer).startsWith(textFromToken(lexer), "\\'"))
        skipString(lexer, Quoting::BackslashPairs);
    else
        discardToken(lexer);
    return STRING;
}

TokenType readOperator(pANTLR3_LEXER lexer) {
    std::string_view text = textFromToken(lexer);
    for (const Punctuator &punctuator : Punctuators) {
        if (punctuator.text[0] == text[0] && text.substr(0, punctuator.text.size()) == punctuator.text) {
            skipTo(lexer, text.substr(punctuator.text.size()));
            return punctuator.type;
        }
    }
    discardToken(lexer);
    return ANYCHAR;
}
