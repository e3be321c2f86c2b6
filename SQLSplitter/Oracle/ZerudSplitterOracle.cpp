#include "SQLSplitter/Oracle/ZerudSplitterOracle.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/Oracle/OracleCutter.h"

/** The text behind a string that ends with a character of its own before the quote, and may hold quotes: q'[it's]'. */
static std::string_view behindOwnQuotes(std::string_view text) {
    static constexpr std::string_view Opening = "[{(<", Closing = "]})>";
    size_t pair = Opening.find(text[1]);
    char end[] = {pair == std::string_view::npos ? text[1] : Closing[pair], '\''};
    return behind(text.substr(2), std::string_view(end, 2));
}

void ZerudSplitterOracle::checkKeyword(pANTLR3_LEXER lexer) {
    std::string_view word = matched(lexer);
    std::string_view ahead = textAhead(lexer);
    if (statement.startsRemark(word))
        skipLine(lexer);
    else if (isOneOf(word, {"Q", "NQ"}) && ahead.size() > 1 && ahead[0] == '\'')
        skipTo(lexer, behindOwnQuotes(ahead));
    else
        statement.checkKeyword(word);
}

bool ZerudSplitterOracle::endsAtSlash(pANTLR3_LEXER lexer) const {
    // An indented one may be a division.
    return check_plsql_delimiter(lexer) || (statement.isOver() && startsAtLineEnd(textAhead(lexer)));
}

void ZerudSplitterOracle::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<OracleCutterNew>(text, length, offset,
                         {{DELIMITER, StatementEnd::BeforeToken}, {LAST_SEMICOLON, StatementEnd::WithToken}});
}

std::unique_ptr<ZerudSplitter> newOracleSplitter() {
    return std::make_unique<ZerudSplitterOracle>();
}
