#include "SQLSplitter/SQLite/ZerudSplitterSQLite.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/SQLite/SQLiteCutter.h"

void ZerudSplitterSQLite::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<SQLiteCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

std::unique_ptr<ZerudSplitter> newSQLiteSplitter() {
    return std::make_unique<ZerudSplitterSQLite>();
}
