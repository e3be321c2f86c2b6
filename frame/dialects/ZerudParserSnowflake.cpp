#include "frame/dialects/ZerudParserSnowflake.h"

// clang-format off
static constexpr WordTable Words = {
    {Oldest, Newest,
     {"ALL", "ALTER", "AND", "ANY", "AS", "BETWEEN", "BY", "CHECK", "COLUMN", "CONNECT", "CREATE", "CURRENT",
      "CURRENT_DATE", "CURRENT_TIME", "CURRENT_TIMESTAMP", "CURRENT_USER", "DELETE", "DISTINCT", "DROP", "ELSE",
      "EXISTS", "FOLLOWING", "FOR", "FROM", "GRANT", "GROUP", "HAVING", "ILIKE", "IN", "INCREMENT", "INSERT",
      "INTERSECT", "INTO", "IS", "LIKE", "LOCALTIME", "LOCALTIMESTAMP", "MINUS", "NOT", "NULL", "OF", "ON", "OR",
      "ORDER", "QUALIFY", "REGEXP", "REVOKE", "RLIKE", "ROW", "ROWS", "SAMPLE", "SELECT", "SET", "SOME", "START",
      "TABLE", "TABLESAMPLE", "THEN", "TO", "TRIGGER", "UNION", "UNIQUE", "UPDATE", "VALUES", "WHENEVER", "WHERE",
      "WITH"}},
};
// clang-format on

ZerudParserSnowflake::ZerudParserSnowflake()
    : QuotedBodyParser(ConnSnowflake, Words, newSnowflakeDriver(), findSnowflakeOpener) {}
