#include "SQLSplitter/MongoDB/ZerudSplitterMongoDB.h"

#include "SQLSplitter/DialectSplitters.h"

// This generated header defines the token names as macros, so it must be included last.
#include "SQLSplitter/MongoDB/MongoDBCutter.h"

void ZerudSplitterMongoDB::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<MongoDBCutterNew>(text, length, offset,
                          {{DELIMITER, StatementEnd::BeforeToken}, {CLOSE_BRACE, StatementEnd::WithToken}});
}

size_t ZerudSplitterMongoDB::firstAffected(const char *text, uint64_t position) const {
    // Go back one more statement, because the look-ahead from a closing brace reaches past an empty statement:
    // if (a) b = {}; else b = 1;
    size_t first = ZerudSplitter::firstAffected(text, position);
    return first > 0 ? first - 1 : 0;
}

std::unique_ptr<ZerudSplitter> newMongoDBSplitter() {
    return std::make_unique<ZerudSplitterMongoDB>();
}
