#include "frame/dialects/DialectParser.h"

#include <cstring>
#include <limits>
#include <stdexcept>

#include "frame/ParserState.h"
#include "frame/StackLimit.h"

/** Constructed in advance, so that throwing a copy does not allocate the message when memory has run out. */
static const std::invalid_argument NotAbleToParse("ZerudParser is not able to parse the statement.");

DialectParser::DialectParser(ConnType kind, const WordTable &words, std::unique_ptr<ParseDriver> driver)
    : words(words), driver(std::move(driver)) {
    stateOf(*this).connType = kind;
}

DialectParser::~DialectParser() = default;

void DialectParser::setVersion(int32_t version) {
    reservedWords = wordsOfVersion(words, version);
    ZerudParser::setVersion(version);
}

bool DialectParser::parse(const char *sql, uint64_t length) {
    return analyse(sql, length, /*setStart=*/true);
}

bool DialectParser::parse(const char *sql) {
    return parse(sql, sql != nullptr ? std::strlen(sql) : 0);
}

const TokenList *DialectParser::getTokenStream() const {
    return driver->size() > 0 ? driver.get() : nullptr;
}

void DialectParser::beforeParse() {
    ZerudParser::beforeParse();
    freeParseObjects();
}

void DialectParser::freeParseObjects() {
    driver->clear();
}

bool DialectParser::analyse(const char *sql, uint64_t length, bool setStart) {
    beforeParse();
    // The ANTLR runtime stores the length of the text in 32 bits.
    if (sql == nullptr || length > std::numeric_limits<uint32_t>::max())
        return false;
    try {
        bool parsed = runDriver({sql, length}, setStart, stackLimitFromHere());
        if (!parsed)
            beforeParse();
        trimMemory();
        return parsed;
    } catch (...) {
        running = false;
        beforeParse();
        // Memory may have run out, so release all of it. A trim keeps what the last parse used, so that takes two.
        trimMemory();
        trimMemory();
        throw NotAbleToParse;
    }
}

bool DialectParser::runDriver(std::string_view sql, bool setStart, const char *stackLimit) {
    stateOf(*this).stackLimit = stackLimit;
    running = true;
    bool parsed = driver->run(*this, sql.data(), static_cast<uint32_t>(sql.size()), setStart);
    running = false;
    afterRun();
    return parsed;
}

void DialectParser::trimMemory() {
    driver->trimMemory();
}
