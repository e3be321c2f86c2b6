#include "SQLSplitter/Redis/ZerudSplitterRedis.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/Redis/RedisCutter.h"

void ZerudSplitterRedis::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<RedisCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

std::unique_ptr<ZerudSplitter> newRedisSplitter() {
    return std::make_unique<ZerudSplitterRedis>();
}
