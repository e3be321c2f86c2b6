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

/** After an `@`, returns the length of the name in the placeholder `@name@`, or 0 if this is not a placeholder. */
static size_t lengthOfPlaceholder(pANTLR3_LEXER lexer) {
    size_t length = 0;
    while (isWordCharacter(characterAhead(lexer, length)))
        ++length;
    if (characterAhead(lexer, length) != '@' || isDigit(characterAhead(lexer)) || characterAhead(lexer) == '$')
        return 0;
    const char before = characterBefore(lexer);
    const char after = characterAhead(lexer, length + 1);
    bool isBetweenOperators = before == '@' || before == '<' || after == '@' || after == '>'; // a<@b@>c, a@@b@@c
    return after == '.' || !isBetweenOperators ? length : 0;
}

TokenType readAtSign(pANTLR3_LEXER lexer) {
    size_t length = lengthOfPlaceholder(lexer);
    if (length == 0)
        return OPERATOR;
    skipCharacters(lexer, length + 1);
    lexer->rec->state->user1 = 1; // see `readToken`
    return IDENT;
}

} // namespace postgresql
