#include "frame/RecognizerDriver.h"

#include "grammars/postgresql/PostgreSQLLexer.h"
#include "grammars/postgresql/PostgreSQLParser.h"
#include "grammars/postgresql/PostgreSQLWalker.h"

std::unique_ptr<ParseDriver> newPostgreSQLDriver() {
    return std::make_unique<RecognizerDriver<PostgreSQLLexerNew, PostgreSQLParserNew, PostgreSQLWalkerNew>>();
}
