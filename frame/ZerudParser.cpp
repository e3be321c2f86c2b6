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

static constexpr uint64_t MostFromElements = 200;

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

/** How many characters of `memory` reach up to the end of the parsed text; 0 when that lies elsewhere. */
static size_t parsedPartOf(char *memory, const TokenList *tokens) {
    if (memory == nullptr || tokens == nullptr || tokens->size() == 0)
        return 0;
    std::string_view last = tokens->at(tokens->size() - 1);
    size_t part = reinterpret_cast<uintptr_t>(last.data()) + last.size() - reinterpret_cast<uintptr_t>(memory);
    return part <= malloc_usable_size(memory) ? part : 0;
}

char *ZerudParser::allocSQLMemory(uint32_t size) {
    const size_t parsed = parsedPartOf(data->sqlMemory, getTokenStream());
    // Volatile, or the compiler reads the address only after `realloc`, and then warns of that.
    const volatile auto before = reinterpret_cast<uintptr_t>(data->sqlMemory);
    if (size == 0) {
        std::free(data->sqlMemory);
        data->sqlMemory = nullptr;
    } else if (void *resized = std::realloc(data->sqlMemory, size)) {
        data->sqlMemory = static_cast<char *>(resized);
    } else {
        return nullptr;
    }
    if (parsed > size || (parsed > 0 && reinterpret_cast<uintptr_t>(data->sqlMemory) != before)) {
        // The statements go with their text. What the host holds stays.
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
    return data->fromElementCount >= MostFromElements;
}

void ZerudParser::increaseFromElementCount() {
    ++data->fromElementCount;
}

void ZerudParser::resetFromElementCount() {
    data->fromElementCount = 0;
}
