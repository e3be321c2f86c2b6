#include "frame/RecognizerDriver.h"

#include "grammars/oracle/OracleLexer.h"
#include "grammars/oracle/OracleParser.h"
#include "grammars/oracle/OracleWalker.h"

std::unique_ptr<ParseDriver> newOracleDriver() {
    return std::make_unique<RecognizerDriver<OracleLexerNew, OracleParserNew, OracleWalkerNew>>();
}
