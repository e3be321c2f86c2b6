#include "grammars/mssql/Lexing.h"

namespace mssql {

static bool continuesWithWord(char c) {
    return isWordCharacter(c) || c == '#' || c == '@';
}

/** Reads what stands in the quotes or brackets that open ahead. */
static TokenType readQuoted(pANTLR3_LEXER lexer, TokenType type) {
    readQuotedAhead(lexer);
    return type;
}

TokenType readWordOrString(pANTLR3_LEXER lexer) {
    if (matched(lexer) == "$" && isDigit(characterAhead(lexer, characterAhead(lexer) == '.')))
        return readNumber(lexer);
    skipWhile(lexer, continuesWithWord);
    std::string_view word = matched(lexer);
    char next = characterAhead(lexer);
    if (next == '\'' && isOneOf(word, {"N", "@N", "@@N"}))
        return readQuoted(lexer, word[0] == '@' ? VARIABLE : STRING);
    if ((next == '\'' || next == '"' || next == '[') && (word == "@" || word == "@@"))
        return readQuoted(lexer, VARIABLE);
    return check_go_delimiter(lexer) ? END_OF_BATCH : typeOfWord(lexer, Vocabulary, Words);
}

TokenType readNumberOrWord(pANTLR3_LEXER lexer) {
    TokenType number = readNumber(lexer);
    if (number != INTEGER || !isWordCharacter(characterAhead(lexer)))
        return number;
    skipWhile(lexer, continuesWithWord);
    return isWord(matched(lexer).substr(0, 2), "0X") ? HEX_STRING : IDENT;
}

TokenType readPeriods(pANTLR3_LEXER lexer) {
    if (characterAhead(lexer) != '.')
        return readPeriod(lexer);
    hideIf(lexer, true);
    return PERIOD;
}

} // namespace mssql
