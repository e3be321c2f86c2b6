#include "grammars/snowflake/Lexing.h"

namespace snowflake {

TokenType readWordOrPath(pANTLR3_LEXER lexer) {
    skipWhile(lexer, isWordCharacter);
    return characterBefore(lexer) == ':' ? VARIABLE : typeOfWord(lexer, Vocabulary, Words);
}

TokenType readNumberOrWord(pANTLR3_LEXER lexer) {
    TokenType number = readNumber(lexer);
    return number == INTEGER && isWordCharacter(characterAhead(lexer)) ? readWordOrPath(lexer) : number;
}

TokenType readQuotedName(pANTLR3_LEXER lexer) {
    keepIf(lexer, skipQuoted(lexer, '"'));
    return characterBefore(lexer) == ':' ? VARIABLE : IDENT;
}

TokenType readColon(pANTLR3_LEXER lexer) {
    TokenType type = readOperator(lexer);
    return type == COLON ? VARIABLE : type;
}

void readStage(pANTLR3_LEXER lexer) {
    auto belongsToName = [](char c) { return isWordCharacter(c) || c == '.' || c == '~' || c == '%'; };
    size_t length = 0;
    while (belongsToName(characterAhead(lexer, length)))
        ++length;
    bool hasPath = characterAhead(lexer, length) == '/';
    if (hasPath)
        skipWhile(lexer, [&](char c) { return belongsToName(c) || c == '/' || c == '-' || c == '=' || c == '*'; });
    keepIf(lexer, hasPath);
}

} // namespace snowflake
