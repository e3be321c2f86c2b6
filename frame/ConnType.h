#pragma once

#include <cstdint>

/** Marks the symbols that the library exports. All others are hidden. */
#define ZERUD_API __attribute__((visibility("default")))

/**
 * The kind of server that a parser or splitter object is for. MongoDB and Redis scripts can be split, but not parsed.
 */
enum ConnType : int32_t {
    ConnMySQL = 1,
    ConnPostgreSQL = 2,
    ConnOracle = 3,
    ConnSQLite = 4,
    ConnMSSQL = 5,
    ConnMongoDB = 6,
    ConnRedis = 7,
    ConnSnowflake = 8
};
