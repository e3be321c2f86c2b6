#include "frame/ZerudParser.h"

#include <cstdlib>

#include "frame/ParserState.h"
#include "frame/dialects/ZerudParserMSSQL.h"
#include "frame/dialects/ZerudParserMySQL.h"
#include "frame/dialects/ZerudParserOracle.h"
#include "frame/dialects/ZerudParserPostgreSQL.h"
#include "frame/dialects/ZerudParserSQLite.h"
#include "frame/dialects/ZerudParserSnowflake.h"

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

ZerudParser::ZerudParser(ConnType kind) : data(std::make_unique<ParserState>(kind)) {}

ZerudParser::~ZerudParser() {
    clearPossibleIdentsData();
    clearOutlineData();
    std::free(data->sqlMemory);
}

void ZerudParser::beforeParse() {
    data->stmts.clear();
    data->nursery.clear();
    clearPossibleIdentsData();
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

const char *ZerudParser::getDelimiter() const {
    return data->delimiter.c_str();
}

char *ZerudParser::allocSQLMemory(uint32_t size) {
    if (size == 0) {
        std::free(data->sqlMemory);
        return data->sqlMemory = nullptr;
    }
    // Without memory for the new size, the buffer stays with the object as it was.
    auto resized = static_cast<char *>(std::realloc(data->sqlMemory, size));
    if (resized != nullptr)
        data->sqlMemory = resized;
    return resized;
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
