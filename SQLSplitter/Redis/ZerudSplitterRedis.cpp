#include "SQLSplitter/Redis/ZerudSplitterRedis.h"

#include "SQLSplitter/DialectSplitters.h"

// This generated header defines the token names as macros, so it must be included last.
#include "SQLSplitter/Redis/RedisCutter.h"

void ZerudSplitterRedis::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<RedisCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

std::unique_ptr<ZerudSplitter> newRedisSplitter() {
    return std::make_unique<ZerudSplitterRedis>();
}
