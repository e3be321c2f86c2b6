#include "SQLSplitter/Snowflake/ZerudSplitterSnowflake.h"

#include <algorithm>

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/Snowflake/SnowflakeCutter.h"

void ZerudSplitterSnowflake::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<SnowflakeCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

bool skipFilePath(pANTLR3_LEXER lexer) {
    constexpr std::string_view Scheme = "FILE:";
    std::string_view before = textBefore(lexer);
    if (before.size() < Scheme.size() || !isWord(before.substr(before.size() - Scheme.size()), Scheme))
        return false;
    std::string_view ahead = textAhead(lexer);
    skipTo(lexer, ahead.substr(std::min(ahead.find_first_of("; \t\f\r\n"), ahead.size())));
    return true;
}

std::unique_ptr<ZerudSplitter> newSnowflakeSplitter() {
    return std::make_unique<ZerudSplitterSnowflake>();
}
