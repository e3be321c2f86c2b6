#include "SQLSplitter/BlockStart.h"

static bool expectsIdentifier(std::string_view token) {
    return isOneOf(token, {",", "(", "ADD", "COLUMN", "DISTINCT", "FROM", "JOIN", "MODIFY", "SELECT"});
}

bool startsBlockOnNewLine(std::string_view before, std::string_view previous, std::string_view next) {
    if (!endsAtLineStart(before) || expectsIdentifier(previous))
        return false;
    std::string_view word = firstWord(next);
    if (word.empty()) {
        bool startsLabel = next.substr(0, 2) == "<<";
        bool startsBindVariable = next.substr(0, 1) == ":" && next.substr(0, 2) != "::"; // :n := 1
        return startsLabel || startsBindVariable;
    }
    // None of these words starts a statement or a declaration. BACKUP is listed for ALTER DATABASE BEGIN BACKUP.
    return !isOneOf(word, {"AND",    "AS",    "ASC",   "BACKUP", "BETWEEN", "DESC",  "ELSE", "END",   "FROM", "GROUP",
                           "HAVING", "ILIKE", "IN",    "INTO",   "IS",      "JOIN",  "LIKE", "LIMIT", "NOT",  "NULLS",
                           "ON",     "OR",    "ORDER", "THEN",   "TO",      "UNION", "WHEN", "WHERE"});
}
