#include "SQLSplitter/PostgreSQL/ZerudSplitterPostgreSQL.h"

#include "SQLSplitter/DialectSplitters.h"

// This generated header defines the token names as macros, so it must be included last.
#include "SQLSplitter/PostgreSQL/PostgreSQLCutter.h"

bool ZerudSplitterPostgreSQL::continuesAfterDelimiter(std::string_view ahead) {
    if (statement.continuesAfterDelimiter(ahead))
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
    firstUnit.resetAfter(ranges.size());
    return true;
}

void ZerudSplitterPostgreSQL::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    firstUnit.rewindTo(ranges.size());
    cut<PostgreSQLCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

void skipEscapedString(pANTLR3_LEXER lexer) {
    for (;;) {
        skipPastEscaped(lexer, '\'');
        // The string continues if another quote follows, directly or after only whitespace and comments.
        std::string_view next = afterComments(textAhead(lexer), DashComments);
        if (next.substr(0, 1) != "'")
            return;
        skipTo(lexer, next.substr(1));
    }
}

std::unique_ptr<ZerudSplitter> newPostgreSQLSplitter() {
    return std::make_unique<ZerudSplitterPostgreSQL>();
}
