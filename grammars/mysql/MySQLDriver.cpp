#include "frame/RecognizerDriver.h"

#include "grammars/mysql/MySQLLexer.h"
#include "grammars/mysql/MySQLParser.h"
#include "grammars/mysql/MySQLWalker.h"

std::unique_ptr<ParseDriver> newMySQLDriver() {
    return std::make_unique<RecognizerDriver<MySQLLexerNew, MySQLParserNew, MySQLWalkerNew>>();
}
