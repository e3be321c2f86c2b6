#include "grammars/mysql/Lexing.h"

namespace mysql {

/** If the word just matched is the prefix of a string, reads the string and returns its type. Otherwise returns 0. */
static TokenType readPrefixedString(pANTLR3_LEXER lexer) {
    std::string_view word = matched(lexer);
    bool isCharacterSet = word[0] == '_' && word.find_first_of("_$", 1) == std::string_view::npos;
    bool allowsSpace = isCharacterSet || isOneOf(word, {"DATE", "TIME", "TIMESTAMP"});
    char letter = word.size() == 1 ? asciiUpper(word[0]) : '\0';
    if (!allowsSpace && letter != 'N' && letter != 'X' && letter != 'B')
        return 0;
    const size_t spaces = allowsSpace ? textAhead(lexer).find_first_not_of(" \t\r\n\f") : 0;
    char quote = characterAhead(lexer, spaces);
    if (quote != '\'' && quote != '"')
        return 0;
    skipCharacters(lexer, spaces);
    readQuotedAhead(lexer, Quoting::Escaping);
    return letter == 'X' ? HEX_STRING : letter == 'B' ? BINARY_STRING : STRING;
}

TokenType readWordOrString(pANTLR3_LEXER lexer) {
    skipWhile(lexer, isWordCharacter);
    if (characterBefore(lexer) != '.') {
        if (matched(lexer) == "_")
            return UNDERSCORE;
        if (TokenType string = readPrefixedString(lexer))
            return string;
    }
    return typeOfWord(lexer, Vocabulary, Words);
}

TokenType readNumberOrWord(pANTLR3_LEXER lexer) {
    return characterBefore(lexer) == '.' ? readWordOrString(lexer) : readNumberOrName(lexer);
}

TokenType readHyphen(pANTLR3_LEXER lexer) {
    if (characterAhead(lexer) != '-')
        return readOperator(lexer);
    skipWhile(lexer, [](char c) { return c == '-'; });
    return startsWithWhitespace(textAhead(lexer)) ? readLineComment(lexer) : MINUS;
}

} // namespace mysql
