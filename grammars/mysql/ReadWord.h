/*
 * How the lexer of MySQL.g reads words, numbers and strings. Part of the generated lexer's source, whose macros it
 * uses.
 */

extern pANTLR3_UINT8 MySQLParserTokenNames[];
static const Keywords KeywordTypes(MySQLParserTokenNames, KEY_SELECT, KEY_DO);

/** Passes over the rest of a string or quoted name. One that is not closed takes the rest of the text, and is none. */
static void readQuoted(pMySQLLexer ctx, char quote, bool escapes) {
    if (!LexerText(LEXER).passQuoted(quote, escapes))
        SKIP();
}

/** Reads on when the word begins a string: n'...', X'1F', _utf8mb4 '...', DATE '2024-06-01'. 0 for all others. */
static ANTLR3_UINT32 readPrefixedString(pMySQLLexer ctx, LexerText &text) {
    std::string_view word = text.word();
    bool mayStandApart = word[0] == '_' || equalsIgnoreCase(word, "DATE") || equalsIgnoreCase(word, "TIME")
        || equalsIgnoreCase(word, "TIMESTAMP");
    char letter = word.size() == 1 ? asciiUpper(word[0]) : '\0';
    if (!mayStandApart && letter != 'N' && letter != 'X' && letter != 'B')
        return 0;
    size_t blanks = 0;
    while (mayStandApart && (text.next(blanks) == ' ' || text.next(blanks) == '\t'))
        ++blanks;
    char quote = text.next(blanks);
    if (quote != '\'' && quote != '"')
        return 0;
    text.pass(blanks + 1);
    readQuoted(ctx, quote, true);
    return letter == 'X' ? HEX_STRING : letter == 'B' ? BINARY_STRING : STRING;
}

/** Reads a word, and tells keywords, the words that the server's version reserves, and names apart. */
static ANTLR3_UINT32 readWord(pMySQLLexer ctx) {
    LexerText text(LEXER);
    text.passWord();
    std::string_view word = text.word();
    // Behind a period any word is a name: t.order, t.key
    if (text.before() == '.')
        return IDENT;
    if (word == "_")
        return UNDERSCORE;
    if (ANTLR3_UINT32 string = readPrefixedString(ctx, text))
        return string;
    ANTLR3_UINT32 keyword = KeywordTypes.typeOf(word);
    bool isNewer = (keyword == KEY_FUNCTION && QUARZURORUZ->getVersion() < 50001)
                || (keyword == KEY_REPEAT && QUARZURORUZ->getVersion() < 50000);
    if (keyword != 0 && !isNewer)
        return keyword;
    return is_reserved_word(QUARZURORUZ, word) ? RESERVED : IDENT;
}

/** True directly behind a name, where a period and digits begin no number: sales.2024_06 */
static bool behindName(pMySQLLexer ctx) {
    char before = LexerText(LEXER).before();
    return LexerText::isWordCharacter(before) || before == '`';
}

/** Reads a number: 12, 1.5E-3. But 2fa, 0x1F, 1e5 and t.12 are words. */
static ANTLR3_UINT32 readNumber(pMySQLLexer ctx) {
    LexerText text(LEXER);
    text.passDigits();
    if (LexerText::isWordCharacter(text.next()) || text.before() == '.')
        return readWord(ctx);
    if (text.next() != '.')
        return INTEGER;
    text.pass(1);
    text.passFraction();
    return FLOAT;
}

/** Reads a user variable: @x, @`x`, @'x'. A sign without a name is no word. */
static void readVariable(pMySQLLexer ctx) {
    LexerText text(LEXER);
    char next = text.next();
    if (next == '`' || next == '\'' || next == '"') {
        text.pass(1);
        readQuoted(ctx, next, next != '`');
    } else if (LexerText::isWordCharacter(next)) {
        text.passWord();
    } else {
        SKIP();
    }
}

/** True at two hyphens with a blank, a line's end or the text's end behind them. */
static bool atComment(pMySQLLexer ctx) {
    return LA(1) == '-' && LA(2) == '-' && (LA(3) == ANTLR3_CHARSTREAM_EOF || LA(3) <= ' ');
}
