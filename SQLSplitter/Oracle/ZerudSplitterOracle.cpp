#include "SQLSplitter/Oracle/ZerudSplitterOracle.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/Oracle/OracleCutter.h"

void ZerudSplitterOracle::checkKeyword(pANTLR3_LEXER lexer) {
    std::string_view word = matched(lexer);
    if (statement.startsRemark(word))
        skipLine(lexer);
    else if (opensOwnQuotes(lexer))
        skipOwnQuotes(lexer);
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
