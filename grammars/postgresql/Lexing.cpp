#include "grammars/postgresql/Lexing.h"

namespace postgresql {

TokenType readWordOrString(pANTLR3_LEXER lexer) {
    skipWhile(lexer, isWordCharacter);
    if (isWord(matched(lexer), "E") && quotesOf(lexer).startsWith(textAhead(lexer), "'")) {
        skipString(lexer, Quoting::Escaping);
        return STRING;
    }
    return Vocabulary.typeOf(matched(lexer)) != 0 ? typeOfWord(lexer, Vocabulary, Words) : IDENT;
}

TokenType readNumberOrWord(pANTLR3_LEXER lexer) {
    TokenType number = readNumber(lexer);
    char next = characterAhead(lexer);
    return number == INTEGER && isWordCharacter(next) && next != '$' ? readWordOrString(lexer) : number;
}

} // namespace postgresql
