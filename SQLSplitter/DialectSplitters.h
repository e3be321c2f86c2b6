#pragma once

#include <memory>

#include "SQLSplitter/ZerudSplitter.h"

/** Factories for the splitters. Each is defined in the folder of its dialect. */
std::unique_ptr<ZerudSplitter> newMySQLSplitter();
std::unique_ptr<ZerudSplitter> newPostgreSQLSplitter();
std::unique_ptr<ZerudSplitter> newOracleSplitter();
std::unique_ptr<ZerudSplitter> newSQLiteSplitter();
std::unique_ptr<ZerudSplitter> newMSSQLSplitter();
std::unique_ptr<ZerudSplitter> newMongoDBSplitter();
std::unique_ptr<ZerudSplitter> newRedisSplitter();
std::unique_ptr<ZerudSplitter> newSnowflakeSplitter();
