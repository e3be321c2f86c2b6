#include "SQLSplitter/Snowflake/ZerudSplitterSnowflake.h"

#include "SQLSplitter/DialectSplitters.h"

// This generated header defines the token names as macros, so it must be included last.
#include "SQLSplitter/Snowflake/SnowflakeCutter.h"

void ZerudSplitterSnowflake::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<SnowflakeCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

std::unique_ptr<ZerudSplitter> newSnowflakeSplitter() {
    return std::make_unique<ZerudSplitterSnowflake>();
}
