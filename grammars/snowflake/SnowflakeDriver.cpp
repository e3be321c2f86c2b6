#include "frame/RecognizerDriver.h"

#include "grammars/snowflake/SnowflakeLexer.h"
#include "grammars/snowflake/SnowflakeParser.h"
#include "grammars/snowflake/SnowflakeWalker.h"

std::unique_ptr<ParseDriver> newSnowflakeDriver() {
    return std::make_unique<RecognizerDriver<SnowflakeLexerNew, SnowflakeParserNew, SnowflakeWalkerNew>>();
}
