#include "frame/dialects/DialectParser.h"

#include <cstring>
#include <limits>
#include <stdexcept>

#include "frame/ParserState.h"
#include "frame/StackLimit.h"

/** Made beforehand: a copy of it needs no memory for the text. */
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
    return analyse(sql, length, true);
}

bool DialectParser::parse(const char *sql) {
    return parse(sql, sql != nullptr ? std::strlen(sql) : 0);
}

const TokenList *DialectParser::getTokenStream() const {
    return driver != nullptr && driver->size() > 0 ? driver.get() : nullptr;
}

void DialectParser::beforeParse() {
    ZerudParser::beforeParse();
    freeParseObjects();
}

void DialectParser::freeParseObjects() {
    if (driver != nullptr)
        driver->clear();
}

bool DialectParser::analyse(const char *sql, uint64_t length, bool setStart) {
    beforeParse();
    // The recognizers count characters in 32 bits.
    if (driver == nullptr || sql == nullptr || length > std::numeric_limits<uint32_t>::max())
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
        // Memory may be what has run out. At the second time, none of it has been needed since the first.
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
