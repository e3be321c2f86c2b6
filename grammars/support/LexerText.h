#pragma once

#include <string_view>

#include <antlr3.h>

/**
 * The text in front of a lexer. A lexer rule matches the first character of a word, and its action lets the lexer run
 * to the word's end from there.
 */
class LexerText {
public:
    explicit LexerText(pANTLR3_LEXER lexer)
        : lexer(lexer), begin(static_cast<const char *>(lexer->input->data)), end(begin + lexer->input->sizeBuf) {}

    /** True for letters, digits, _ $ and all characters from 128 on, which belong to letters of other alphabets. */
    static bool isWordCharacter(char c);

    /** The word so far, from the first character that the rule has matched. */
    std::string_view word() const;

    /** The character behind the word so far, or one further on; NUL behind the end of the text. */
    char next(size_t ahead = 0) const;

    /** The character before the word, or NUL. */
    char before() const;

    /** Passes over word characters. */
    void passWord();

    void passBlanks();
    void passDigits();

    /** Passes over what may follow the point of a number: digits, and then an exponent. */
    void passFraction();

    /** Passes over `count` characters, which must be there. */
    void pass(size_t count);

    /** Passes over the rest of the line with its line break, which may be a carriage return alone. */
    void passLine();

    /** Passes over everything up to `closing` and over that. False when the text ends before it. */
    bool passUntil(std::string_view closing);

    /**
     * Passes over what is left of a quoted word or string, whose opening quote is read. A doubled quote is part of it,
     * and with `escapes` so is any character behind a backslash. False when the text ends before the closing quote.
     */
    bool passQuoted(char quote, bool escapes);

private:
    const char *position() const { return static_cast<const char *>(lexer->input->nextChar); }
    void moveTo(const char *place) { lexer->input->nextChar = const_cast<char *>(place); }

    pANTLR3_LEXER lexer;
    const char *begin;
    const char *end;
};
