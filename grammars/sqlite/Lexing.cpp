#include "grammars/sqlite/Lexing.h"

namespace sqlite {

TokenType readWordOrString(pANTLR3_LEXER lexer) {
    char letter = asciiUpper(matched(lexer)[0]);
    if (characterAhead(lexer) != '\'' || (letter != 'X' && letter != 'B'))
        return readWord(lexer, Vocabulary, Words);
    readQuotedAhead(lexer);
    return letter == 'X' ? HEX_STRING : BINARY_STRING;
}

TokenType readBracket(pANTLR3_LEXER lexer) {
    size_t length = textAhead(lexer).find_first_of("[]\r\n");
    if (characterAhead(lexer, length) != ']')
        return LBRACKET;
    skipCharacters(lexer, length + 1);
    return BRACKETED;
}

} // namespace sqlite
