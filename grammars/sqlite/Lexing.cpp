#include "grammars/sqlite/Lexing.h"

namespace sqlite {

TokenType readWordOrString(pANTLR3_LEXER lexer) {
    char letter = asciiUpper(matched(lexer)[0]);
    if (characterAhead(lexer) != '\'' || (letter != 'X' && letter != 'B'))
        return readWord(lexer, Vocabulary, Words);
    skipCharacters(lexer, 1);
    keepIf(lexer, skipQuoted(lexer, '\''));
    return letter == 'X' ? HEX_STRING : BINARY_STRING;
}

TokenType readNumberOrWord(pANTLR3_LEXER lexer) {
    skipWhile(lexer, isDigit);
    return isWordCharacter(characterAhead(lexer)) ? readWord(lexer, Vocabulary, Words) : readNumber(lexer);
}

TokenType readBracket(pANTLR3_LEXER lexer) {
    size_t length = textAhead(lexer).find_first_of("[]\r\n");
    if (characterAhead(lexer, length) != ']')
        return LBRACKET;
    skipCharacters(lexer, length + 1);
    return BRACKETED;
}

void readVariable(pANTLR3_LEXER lexer) {
    char next = characterAhead(lexer);
    if (next == '`' || next == '\'' || next == '"') {
        skipCharacters(lexer, 1);
        keepIf(lexer, skipQuoted(lexer, next));
    } else {
        skipWhile(lexer, isWordCharacter);
        keepIf(lexer, isWordCharacter(next));
    }
}

} // namespace sqlite
