#pragma once

#include <memory>

#include "SQLSplitter/ZerudSplitter.h"

/** The splitters of the dialects; each is defined in its dialect's folder. */
std::unique_ptr<ZerudSplitter> newMySQLSplitter();
std::unique_ptr<ZerudSplitter> newPostgreSQLSplitter();
std::unique_ptr<ZerudSplitter> newOracleSplitter();
std::unique_ptr<ZerudSplitter> newSQLiteSplitter();
std::unique_ptr<ZerudSplitter> newMSSQLSplitter();
std::unique_ptr<ZerudSplitter> newMongoDBSplitter();
std::unique_ptr<ZerudSplitter> newRedisSplitter();
std::unique_ptr<ZerudSplitter> newSnowflakeSplitter();
