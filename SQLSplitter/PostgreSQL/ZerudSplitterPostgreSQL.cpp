#include "SQLSplitter/PostgreSQL/ZerudSplitterPostgreSQL.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/PostgreSQL/PostgreSQLCutter.h"

void ZerudSplitterPostgreSQL::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<PostgreSQLCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

void skipEscapedString(pANTLR3_LEXER lexer) {
    for (;;) {
        skipPastEscaped(lexer, '\'');
        // It goes on behind a doubled quote, and with the next quote when only blanks and comments are between.
        std::string_view next = behindComments(textAhead(lexer), DashComments);
        if (next.substr(0, 1) != "'")
            return;
        skipTo(lexer, next.substr(1));
    }
}

std::unique_ptr<ZerudSplitter> newPostgreSQLSplitter() {
    return std::make_unique<ZerudSplitterPostgreSQL>();
}
