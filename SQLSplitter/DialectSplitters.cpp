#include "SQLSplitter/DialectSplitters.h"

static std::unique_ptr<ZerudSplitter> newSplitter(ConnType kind) {
    switch (kind) {
    case ConnMySQL:
        return newMySQLSplitter();
    case ConnPostgreSQL:
        return newPostgreSQLSplitter();
    case ConnOracle:
        return newOracleSplitter();
    case ConnSQLite:
        return newSQLiteSplitter();
    case ConnMSSQL:
        return newMSSQLSplitter();
    case ConnMongoDB:
        return newMongoDBSplitter();
    case ConnRedis:
        return newRedisSplitter();
    case ConnSnowflake:
        return newSnowflakeSplitter();
    }
    return nullptr;
}

ZerudSplitter *ZerudSplitter::NewSplitter(ConnType kind) {
    return newSplitter(kind).release();
}
