#include "frame/RecognizerDriver.h"

#include "grammars/sqlite/SQLiteLexer.h"
#include "grammars/sqlite/SQLiteParser.h"
#include "grammars/sqlite/SQLiteWalker.h"

std::unique_ptr<ParseDriver> newSQLiteDriver() {
    return std::make_unique<RecognizerDriver<SQLiteLexerNew, SQLiteParserNew, SQLiteWalkerNew>>();
}
