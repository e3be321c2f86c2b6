#include "frame/RecognizerDriver.h"

#include "grammars/mssql/MSSQLLexer.h"
#include "grammars/mssql/MSSQLParser.h"
#include "grammars/mssql/MSSQLWalker.h"

std::unique_ptr<ParseDriver> newMSSQLDriver() {
    return std::make_unique<RecognizerDriver<MSSQLLexerNew, MSSQLParserNew, MSSQLWalkerNew>>();
}
