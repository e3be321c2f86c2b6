#include "SQLSplitter/Snowflake/ZerudSplitterSnowflake.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/Snowflake/SnowflakeCutter.h"

void ZerudSplitterSnowflake::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<SnowflakeCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

std::unique_ptr<ZerudSplitter> newSnowflakeSplitter() {
    return std::make_unique<ZerudSplitterSnowflake>();
}
