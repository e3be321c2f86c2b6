#include "grammars/support/LexerText.h"

#include <algorithm>
#include <array>

#include "frame/model/Ascii.h"

static constexpr std::array<bool, 256> makeWordCharacters() {
    std::array<bool, 256> is = {};
    for (int c = 0; c < 256; ++c) {
        bool isLetter = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c >= 128;
        is[c] = isLetter || (c >= '0' && c <= '9') || c == '_' || c == '$';
    }
    return is;
}

static constexpr std::array<bool, 256> WordCharacters = makeWordCharacters();

bool LexerText::isWordCharacter(char c) {
    return WordCharacters[static_cast<unsigned char>(c)];
}

static bool isBlank(char c) {
    return c == ' ' || (c >= '\t' && c <= '\r' && c != '\v');
}

static bool isDigit(char c) {
    return c >= '0' && c <= '9';
}

std::string_view LexerText::word() const {
    auto first = reinterpret_cast<const char *>(lexer->rec->state->tokenStartCharIndex);
    return {first, static_cast<size_t>(position() - first)};
}

char LexerText::next(size_t ahead) const {
    return ahead < static_cast<size_t>(end - position()) ? position()[ahead] : '\0';
}

char LexerText::before() const {
    const char *first = word().data();
    return first > begin ? first[-1] : '\0';
}

void LexerText::passWord() {
    moveTo(std::find_if_not(position(), end, isWordCharacter));
}

void LexerText::passBlanks() {
    moveTo(std::find_if_not(position(), end, isBlank));
}

void LexerText::passDigits() {
    moveTo(std::find_if_not(position(), end, isDigit));
}

void LexerText::passFraction() {
    if (!isDigit(next()))
        return;
    passDigits();
    size_t digits = next(1) == '+' || next(1) == '-' ? 2 : 1;
    if (asciiUpper(next()) == 'E' && isDigit(next(digits))) {
        pass(digits);
        passDigits();
    }
}

void LexerText::pass(size_t count) {
    moveTo(position() + count);
}

void LexerText::passLine() {
    moveTo(std::find_if(position(), end, [](char c) { return c == '\n' || c == '\r'; }));
    if (next() == '\r')
        pass(1);
    if (next() == '\n')
        pass(1);
}

bool LexerText::passUntil(std::string_view closing) {
    size_t found = std::string_view(position(), static_cast<size_t>(end - position())).find(closing);
    if (found == std::string_view::npos) {
        moveTo(end);
        return false;
    }
    pass(found + closing.size());
    return true;
}

bool LexerText::passQuoted(char quote, bool escapes) {
    for (const char *c = position(); c < end; ++c) {
        if (escapes && *c == '\\') {
            ++c;
        } else if (*c == quote) {
            if (c + 1 < end && c[1] == quote) {
                ++c;
            } else {
                moveTo(c + 1);
                return true;
            }
        }
    }
    moveTo(end);
    return false;
}
