#include "SQLSplitter/PostgreSQL/ZerudSplitterPostgreSQL.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/PostgreSQL/PostgreSQLCutter.h"

void ZerudSplitterPostgreSQL::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<PostgreSQLCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

static bool startsLine(pANTLR3_LEXER lexer) {
    std::string_view before = textBefore(lexer);
    return before.empty() || before.back() == '\n' || before.back() == '\r';
}

bool endsUnit(pANTLR3_LEXER lexer) {
    return startsLine(lexer) && startsAtLineEnd(textAhead(lexer));
}

bool takeClientLine(pANTLR3_LEXER lexer) {
    if (!startsLine(lexer))
        return false;
    skipLine(lexer);
    return true;
}

void skipEscapedString(pANTLR3_LEXER lexer) {
    std::string_view rest = behindEscaped(textAhead(lexer), '\'');
    // The string goes on behind a doubled quote, and with the next quote when only blanks and comments are between.
    std::string_view next = behindComments(rest, DashComments);
    while (next.substr(0, 1) == "'") {
        rest = behindEscaped(next.substr(1), '\'');
        next = behindComments(rest, DashComments);
    }
    skipTo(lexer, rest);
}

std::unique_ptr<ZerudSplitter> newPostgreSQLSplitter() {
    return std::make_unique<ZerudSplitterPostgreSQL>();
}
