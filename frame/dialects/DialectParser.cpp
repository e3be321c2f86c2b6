#include "frame/dialects/DialectParser.h"

#include <cstdlib>
#include <cstring>
#include <limits>
#include <stdexcept>

#include "frame/ParserState.h"
#include "frame/StackLimit.h"

/**
 * A parse allocates and frees a megabyte at least. glibc hands such memory back to the system each time, and fetches
 * it again page by page, until the process has once freed a large block; then it keeps up to twice that size. Most
 * hosts did so long ago. For the others a block is freed here that was never touched: a small text then takes a tenth
 * of the time.
 */
static void keepFreedMemory() {
    static constexpr size_t LargeBlock = 16 * 1024 * 1024;
    static const bool kept = [] {
        void *volatile block = std::malloc(LargeBlock);
        std::free(block);
        return true;
    }();
    static_cast<void>(kept);
}

DialectParser::DialectParser(ConnType kind, const WordTable &words, std::unique_ptr<ParseDriver> driver)
    : ZerudParser(kind), words(words), driver(std::move(driver)) {
    keepFreedMemory();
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
    if (driver != nullptr)
        driver->clear();
}

bool DialectParser::analyse(const char *sql, uint64_t length, bool setStart) {
    beforeParse();
    // The recognizers count characters in 32 bits.
    if (driver == nullptr || sql == nullptr || length > std::numeric_limits<uint32_t>::max())
        return false;
    stateOf(*this).nesting = {stackLimitFromHere(), false};
    try {
        return driver->run(*this, sql, static_cast<uint32_t>(length), setStart);
    } catch (...) {
        beforeParse();
        throw std::invalid_argument("ZerudParser is not able to parse the statement.");
    }
}
