#include "SQLSplitter/PostgreSQL/ZerudSplitterPostgreSQL.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/PostgreSQL/PostgreSQLCutter.h"

bool ZerudSplitterPostgreSQL::holdsDelimiter(std::string_view ahead) {
    if (statement.holdsDelimiter(ahead))
        return true;
    if (statement.mayStartUnit() && (!firstUnit.current() || statement.hasCreate()))
        firstUnit.setAfter(ranges.size(), ranges.size());
    return false;
}

bool ZerudSplitterPostgreSQL::endsAtSlash(pANTLR3_LEXER lexer) {
    if (!check_plsql_delimiter(lexer))
        return false;
    if (std::optional<size_t> unit = firstUnit.current(); unit && !statement.hasCreate())
        reopenStatement(*unit);
    firstUnit.setAfter(ranges.size(), std::nullopt);
    return true;
}

void ZerudSplitterPostgreSQL::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    firstUnit.rewindTo(ranges.size());
    cut<PostgreSQLCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

void skipEscapedString(pANTLR3_LEXER lexer) {
    for (;;) {
        skipPastEscaped(lexer, '\'');
        // It goes on after a doubled quote, and with the next quote when only blanks and comments are between.
        std::string_view next = afterComments(textAhead(lexer), DashComments);
        if (next.substr(0, 1) != "'")
            return;
        skipTo(lexer, next.substr(1));
    }
}

std::unique_ptr<ZerudSplitter> newPostgreSQLSplitter() {
    return std::make_unique<ZerudSplitterPostgreSQL>();
}
