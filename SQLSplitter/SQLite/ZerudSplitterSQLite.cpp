#include "SQLSplitter/SQLite/ZerudSplitterSQLite.h"

#include "SQLSplitter/DialectSplitters.h"

// This generated header defines the token names as macros, so it must be included last.
#include "SQLSplitter/SQLite/SQLiteCutter.h"

void ZerudSplitterSQLite::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<SQLiteCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

std::unique_ptr<ZerudSplitter> newSQLiteSplitter() {
    return std::make_unique<ZerudSplitterSQLite>();
}
