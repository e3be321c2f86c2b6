#include "SQLSplitter/MongoDB/ZerudSplitterMongoDB.h"

#include <algorithm>

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/MongoDB/MongoDBCutter.h"

void ZerudSplitterMongoDB::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<MongoDBCutterNew>(text, length, offset,
                          {{DELIMITER, StatementEnd::BeforeToken}, {CLOSE_BRACE, StatementEnd::WithToken}});
}

void skipString(pANTLR3_LEXER lexer) {
    char quote = matched(lexer).front();
    std::string_view ahead = textAhead(lexer);
    size_t i = 0;
    while (i < ahead.size() && ahead[i] != quote && ahead[i] != '\n' && ahead[i] != '\r') {
        if (ahead[i] == '\\') // takes the next character with it, or a line break of two
            i += ahead.substr(i + 1, 2) == "\r\n" ? 2 : 1;
        ++i;
    }
    bool isClosed = i < ahead.size() && ahead[i] == quote;
    skipTo(lexer, ahead.substr(std::min(i + isClosed, ahead.size())));
}

std::unique_ptr<ZerudSplitter> newMongoDBSplitter() {
    return std::make_unique<ZerudSplitterMongoDB>();
}
