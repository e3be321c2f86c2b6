#include "SQLSplitter/BlockStart.h"

bool startsBlockBelow(std::string_view before, std::string_view previous, std::string_view next) {
    if (!endsAtLineStart(before) ||
        isOneOf(previous, {",", "(", "ADD", "COLUMN", "DISTINCT", "FROM", "JOIN", "MODIFY", "SELECT"}))
        return false;
    std::string_view word = firstWord(next);
    if (word.empty())
        return next.substr(0, 2) == "<<" || (next.substr(0, 1) == ":" && next.substr(0, 2) != "::"); // :n := 1
    // These start no statement and no declaration. BACKUP belongs to ALTER DATABASE.
    return !isOneOf(word, {"AND",    "AS",    "ASC",   "BACKUP", "BETWEEN", "DESC",  "ELSE", "END",   "FROM", "GROUP",
                           "HAVING", "ILIKE", "IN",    "INTO",   "IS",      "JOIN",  "LIKE", "LIMIT", "NOT",  "NULLS",
                           "ON",     "OR",    "ORDER", "THEN",   "TO",      "UNION", "WHEN", "WHERE"});
}
