/*
 * Defines the PostgreSQL parser through three word tables whose rows each cover a range of server
 * versions. The constructor passes `Words` to the base class together with the driver and
 * `findPostgreSQLOpener`, while the two function-name tables stay in this class. `setVersion`
 * turns those two into the lists that the getters return. A word can change tables between
 * versions: IN is in `WordsForFunc` up to 80000 and in `Words` from there on.
 */
#include "frame/dialects/ZerudParserPostgreSQL.h"

// clang-format off
static constexpr WordTable Words = {
    {Oldest, Newest,
     {"ALL", "ANALYSE", "ANALYZE", "AND", "ANY", "AS", "ASC", "BOTH", "CASE", "CAST", "CHECK", "COLLATE", "COLUMN",
      "CONSTRAINT", "CREATE", "CURRENT_DATE", "CURRENT_TIME", "CURRENT_TIMESTAMP", "CURRENT_USER", "DEFAULT",
      "DEFERRABLE", "DESC", "DISTINCT", "DO", "ELSE", "END", "EXCEPT", "FALSE", "FOR", "FOREIGN", "FROM", "GRANT",
      "GROUP", "HAVING", "INITIALLY", "INTERSECT", "INTO", "LEADING", "LIMIT", "LOCALTIME", "LOCALTIMESTAMP",
      "NEW", "NOT", "NULL", "OFF", "OFFSET", "OLD", "ON", "ONLY", "OR", "ORDER", "PLACING", "PRIMARY",
      "REFERENCES", "SELECT", "SESSION_USER", "SOME", "TABLE", "THEN", "TO", "TRAILING", "TRUE", "UNION", "UNIQUE",
      "USER", "USING", "WHEN", "WHERE"}},
    {70400, Newest, {"ARRAY"}},
    {80000, Newest, {"IN"}},
    {80100, Newest, {"ASYMMETRIC", "CURRENT_ROLE", "SYMMETRIC"}},
    {80200, Newest, {"RETURNING"}},
    {80300, Newest, {"WITH"}},
    {80400, Newest, {"CURRENT_CATALOG", "FETCH", "VARIADIC"}},
};

/** Reserved words that are allowed as function names. */
static constexpr WordTable WordsForFunc = {
    {Oldest, Newest,
     {"AUTHORIZATION", "BETWEEN", "BINARY", "CROSS", "FREEZE", "FULL", "ILIKE", "INNER", "IS", "ISNULL", "JOIN",
      "LEFT", "LIKE", "NATURAL", "NOTNULL", "OUTER", "OVERLAPS", "RIGHT", "SIMILAR", "VERBOSE"}},
    {Oldest, 80000, {"IN"}},
    {80400, Newest, {"CURRENT_SCHEMA"}},
};

/** Unreserved words that are not allowed as function names. */
static constexpr WordTable WordsNotForFunc = {
    {Oldest, Newest,
     {"BIGINT", "BIT", "BOOLEAN", "CHAR", "CHARACTER", "COALESCE", "DEC", "DECIMAL", "EXISTS", "EXTRACT", "FLOAT",
      "INT", "INTEGER", "INTERVAL", "NCHAR", "NONE", "NULLIF", "NUMERIC", "OVERLAY", "POSITION", "REAL", "ROW",
      "SETOF", "SMALLINT", "SUBSTRING", "TIME", "TIMESTAMP", "TREAT", "TRIM", "VARCHAR"}},
    {80000, Newest, {"INOUT", "NATIONAL", "OUT", "PRECISION"}},
    {80100, Newest, {"GREATEST", "LEAST"}},
    {80200, Newest, {"VALUES"}},
    {Oldest, 80300, {"CONVERT"}},
    {80300, Newest,
     {"XMLATTRIBUTES", "XMLCONCAT", "XMLELEMENT", "XMLFOREST", "XMLPARSE", "XMLPI", "XMLROOT", "XMLSERIALIZE"}},
};
// clang-format on

ZerudParserPostgreSQL::ZerudParserPostgreSQL()
    : QuotedBodyParser(ConnPostgreSQL, Words, newPostgreSQLDriver(), findPostgreSQLOpener) {}

// Both lists are empty after construction and get their words only here, so this must run before
// the getters return anything useful. Each call replaces the lists, so pointers or iterators into
// an earlier list become invalid. For version 80210, `WordsNotForFunc` yields VALUES, GREATEST and
// CONVERT but no XML words, which start at 80300.
void ZerudParserPostgreSQL::setVersion(int32_t version) {
    reservedWordsForFunc = wordsOfVersion(WordsForFunc, version);
    nonReservedWordsNotForFunc = wordsOfVersion(WordsNotForFunc, version);
    // The base class must still be told the version, since `Words` is in its hands.
    QuotedBodyParser::setVersion(version);
}
