#include "frame/dialects/ZerudParserSQLite.h"

// clang-format off
static constexpr WordTable Words = {
    {Oldest, Newest,
     {"ABORT", "AFTER", "ALL", "AND", "AS", "ASC", "ATTACH", "BEFORE", "BEGIN", "BETWEEN", "BY", "CASCADE", "CASE",
      "CHECK", "CLUSTER", "COLLATE", "COMMIT", "CONFLICT", "CONSTRAINT", "COPY", "CREATE", "CROSS", "DATABASE",
      "DEFAULT", "DEFERRABLE", "DEFERRED", "DELETE", "DELIMITERS", "DESC", "DETACH", "DISTINCT", "DROP", "EACH",
      "ELSE", "END", "EXCEPT", "EXPLAIN", "FAIL", "FOR", "FOREIGN", "FROM", "FULL", "GLOB", "GROUP", "HAVING",
      "IGNORE", "IMMEDIATE", "IN", "INDEX", "INITIALLY", "INNER", "INSERT", "INSTEAD", "INTERSECT", "INTO", "IS",
      "ISNULL", "JOIN", "KEY", "LEFT", "LIKE", "LIMIT", "MATCH", "NATURAL", "NOT", "NOTNULL", "NULL", "OF",
      "OFFSET", "ON", "OR", "ORDER", "OUTER", "PRAGMA", "PRIMARY", "RAISE", "REFERENCES", "REPLACE", "RESTRICT",
      "RIGHT", "ROLLBACK", "ROW", "SELECT", "SET", "STATEMENT", "TABLE", "TEMP", "TEMPORARY", "THEN",
      "TRANSACTION", "TRIGGER", "UNION", "UNIQUE", "UPDATE", "USING", "VACUUM", "VALUES", "VIEW", "WHEN", "WHERE"}},
    {30000, Newest,
     {"ACTION", "ADD", "ALTER", "ANALYZE", "AUTOINCREMENT", "CAST", "COLUMN", "CURRENT_DATE", "CURRENT_TIME",
      "CURRENT_TIMESTAMP", "ESCAPE", "EXCLUSIVE", "EXISTS", "IF", "INDEXED", "NO", "PLAN", "QUERY", "REGEXP",
      "REINDEX", "RELEASE", "RENAME", "SAVEPOINT", "TO", "VIRTUAL"}},
};
// clang-format on

ZerudParserSQLite::ZerudParserSQLite() : DialectParser(ConnSQLite, Words, newSQLiteDriver()) {}
