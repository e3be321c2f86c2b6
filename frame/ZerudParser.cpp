#include "frame/ZerudParser.h"

#include <malloc.h>

#include <cstdlib>

#include "frame/ParserState.h"
#include "frame/dialects/ZerudParserMSSQL.h"
#include "frame/dialects/ZerudParserMySQL.h"
#include "frame/dialects/ZerudParserOracle.h"
#include "frame/dialects/ZerudParserPostgreSQL.h"
#include "frame/dialects/ZerudParserSQLite.h"
#include "frame/dialects/ZerudParserSnowflake.h"
#include "frame/queries/Records.h"
#include "frame/queries/TokenList.h"

static constexpr uint64_t MaxFromElements = 200;

static const std::vector<const char *> NoWords;

ZerudParser *ZerudParser::NewParser(ConnType kind) {
    switch (kind) {
    case ConnMySQL:
        return new ZerudParserMySQL;
    case ConnPostgreSQL:
        return new ZerudParserPostgreSQL;
    case ConnOracle:
        return new ZerudParserOracle;
    case ConnSQLite:
        return new ZerudParserSQLite;
    case ConnMSSQL:
        return new ZerudParserMSSQL;
    case ConnSnowflake:
        return new ZerudParserSnowflake;
    default:
        return nullptr;
    }
}

ZerudParser::ZerudParser() : data(std::make_unique<ParserState>()) {}

ZerudParser::~ZerudParser() {
    std::free(data->sqlMemory);
}

void ZerudParser::beforeParse() {
    data->stmts.clear();
    data->unattached.clear();
    clearPossibleIdentsData();
    data->identCache.clear();
    data->delimiter = ";";
}

const TokenList *ZerudParser::getTokenStream() const {
    return nullptr;
}

void ZerudParser::setVersion(int32_t version) {
    data->version = version;
}

int32_t ZerudParser::getVersion() const {
    return data->version;
}

ConnType ZerudParser::getConnType() const {
    return data->connType;
}

const std::vector<const char *> &ZerudParser::getReservedWords() const {
    return NoWords;
}

const std::vector<const char *> &ZerudParser::getReservedWordsForFunc() const {
    return NoWords;
}

const std::vector<const char *> &ZerudParser::getNonReservedWordsNotForFunc() const {
    return NoWords;
}

std::vector<CodeScope *> ZerudParser::getQuotedStringStmts() const {
    return {};
}

void ZerudParser::setDollarTag(const char *) {}

const char *ZerudParser::getDollarTag() const {
    return nullptr;
}

bool ZerudParser::parse(const char *, uint64_t, bool) {
    return true;
}

bool ZerudParser::quotedStringParse(const char *, uint64_t) {
    return true;
}

std::vector<CodeScope *> ZerudParser::getStmts() const {
    return {data->stmts.begin(), data->stmts.end()};
}

void ZerudParser::addStmt(CodeScope *stmt) {
    if (stmt != nullptr)
        data->stmts.push_back(stmt);
}

void ZerudParser::setDelimiter(const char *text) {
    if (text != nullptr)
        data->delimiter = text;
}

char *ZerudParser::getDelimiter() const {
    return data->delimiter.data();
}

/** Returns the distance from `memory` to the end of the parsed text, or 0 if that text is not in this buffer. */
static size_t parsedLengthIn(char *memory, const TokenList *tokens) {
    if (memory == nullptr || tokens == nullptr || tokens->size() == 0)
        return 0;
    std::string_view last = tokens->at(tokens->size() - 1);
    size_t part = reinterpret_cast<uintptr_t>(last.data()) + last.size() - reinterpret_cast<uintptr_t>(memory);
    return part <= malloc_usable_size(memory) ? part : 0;
}

char *ZerudParser::allocSQLMemory(uint32_t size) {
    const size_t parsed = parsedLengthIn(data->sqlMemory, getTokenStream());
    // Without volatile, the compiler moves this read after `realloc` and then warns about a use after free.
    const volatile auto oldAddress = reinterpret_cast<uintptr_t>(data->sqlMemory);
    if (size == 0) {
        std::free(data->sqlMemory);
        data->sqlMemory = nullptr;
    } else if (void *resized = std::realloc(data->sqlMemory, size)) {
        data->sqlMemory = static_cast<char *>(resized);
    } else {
        return nullptr;
    }
    const bool isTextTruncated = parsed > size;
    const bool isTextMoved = parsed > 0 && reinterpret_cast<uintptr_t>(data->sqlMemory) != oldAddress;
    if (isTextTruncated || isTextMoved) {
        // The statements point into the old text and must be discarded. What the host still refers to is kept.
        auto all = std::move(data->allPossibleIdents);
        auto last = std::move(data->possibleIdents);
        auto delimiter = std::move(data->delimiter);
        beforeParse();
        data->allPossibleIdents = std::move(all);
        data->possibleIdents = std::move(last);
        data->delimiter = std::move(delimiter);
    }
    return data->sqlMemory;
}

void ZerudParser::setSQLMemory(char *memory) {
    data->sqlMemory = memory;
}

char *ZerudParser::getSQLMemory() const {
    return data->sqlMemory;
}

void ZerudParser::setStreamStartingPos(uint64_t position) {
    data->streamStartingPos = position;
}

uint64_t ZerudParser::getStreamStartingPos() const {
    return data->streamStartingPos;
}

uint64_t ZerudParser::getFromElementCount() const {
    return data->fromElementCount;
}

bool ZerudParser::isFromElementCountMax() const {
    return data->fromElementCount >= MaxFromElements;
}

void ZerudParser::increaseFromElementCount() {
    ++data->fromElementCount;
}

void ZerudParser::resetFromElementCount() {
    data->fromElementCount = 0;
}
