#include "grammars/mssql/Lexing.h"

namespace mssql {

static bool continuesWord(char c) {
    return isWordCharacter(c) || c == '#' || c == '@';
}

TokenType readString(pANTLR3_LEXER lexer, ArgumentSemicolons &semicolons) {
    keepIf(lexer, skipQuoted(lexer, '\''));
    semicolons.checkString(textAhead(lexer));
    return STRING;
}

TokenType readWordOrString(pANTLR3_LEXER lexer, ArgumentSemicolons &semicolons) {
    // A money literal: $1.50, $.50
    if (matched(lexer) == "$" && isDigit(characterAhead(lexer, characterAhead(lexer) == '.')))
        return readNumber(lexer);
    skipWhile(lexer, continuesWord);
    std::string_view word = matched(lexer);
    char next = characterAhead(lexer);
    if (next == '\'' && isWord(word, "N")) {
        skipCharacters(lexer, 1);
        return readString(lexer, semicolons);
    }
    bool quoteFollows = next == '\'' || next == '"' || next == '[';
    if ((quoteFollows && isOneOf(word, {"@", "@@"})) || (next == '\'' && isOneOf(word, {"@N", "@@N"}))) {
        readQuotedAhead(lexer);
        return VARIABLE;
    }
    return check_go_delimiter(lexer) ? END_OF_BATCH : typeOfWord(lexer, Vocabulary, Words);
}

TokenType readNumberOrWord(pANTLR3_LEXER lexer) {
    TokenType number = readNumber(lexer);
    if (number != INTEGER || !isWordCharacter(characterAhead(lexer)))
        return number;
    skipWhile(lexer, continuesWord);
    return isWord(matched(lexer).substr(0, 2), "0X") ? HEX_STRING : IDENT;
}

TokenType readPeriods(pANTLR3_LEXER lexer) {
    if (characterAhead(lexer) != '.')
        return readPeriod(lexer);
    hideIf(lexer, /*isClosed=*/true);
    return PERIOD;
}

} // namespace mssql
