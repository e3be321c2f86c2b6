#include "SQLSplitter/PostgreSQL/InnerStatements.h"

#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, DashComments | NestedComments);
}

/** Whether the word after an IS makes that a test, and so is not the first declaration of a unit: IS json CLOB. */
static bool isTest(std::string_view word, std::string_view ahead) {
    if (isOneOf(word, {"DISTINCT", "FALSE", "NOT", "NULL", "TRUE"}))
        return true;
    std::string_view next = firstWord(afterComments(ahead));
    return isOneOf(word, {"DOCUMENT", "JSON", "NFC", "NFD", "NFKC", "NFKD", "NORMALIZED", "UNKNOWN"}) &&
           isOneOf(next, {"", "AND", "ARRAY", "ELSE", "END", "IS", "NORMALIZED", "OBJECT", "OR", "SCALAR", "THEN",
                          "VALUE", "WHEN", "WITH", "WITHOUT"});
}

/** Whether a statement that the server takes starts with the word. */
static bool startsSQL(std::string_view word) {
    // clang-format off
    return isOneOf(word, {
        "ABORT", "ALTER", "ANALYZE", "BEGIN", "CALL", "CHECKPOINT", "CLOSE", "CLUSTER", "COMMENT", "COMMIT", "COPY",
        "CREATE", "DEALLOCATE", "DECLARE", "DELETE", "DISCARD", "DO", "DROP", "END", "EXECUTE", "EXPLAIN", "FETCH",
        "GRANT", "IMPORT", "INSERT", "LISTEN", "LOAD", "LOCK", "MERGE", "MOVE", "NOTIFY", "PREPARE", "REASSIGN",
        "REFRESH", "REINDEX", "RELEASE", "RESET", "REVOKE", "ROLLBACK", "SAVEPOINT", "SECURITY", "SELECT", "SET",
        "SHOW", "START", "TABLE", "TRUNCATE", "UNLISTEN", "UPDATE", "VACUUM", "VALUES", "WITH"});
    // clang-format on
}

/** Whether a command comes next that the server takes in no body. Then the end of the body before it is missing. */
static bool startsCommand(std::string_view text) {
    std::string_view next = firstWord(afterComments(text));
    return isOneOf(next, {"ALTER", "CREATE", "DROP", "GRANT"});
}

InnerStatements::Kind InnerStatements::kindOf(std::string_view word, std::initializer_list<KindOfWord> kinds) {
    for (auto [start, kind] : kinds)
        if (isWord(word, start))
            return kind;
    return Plain;
}

void InnerStatements::followWord(std::string_view before, std::string_view word, std::string_view ahead) {
    switch (kind) {
    case Unknown:
        followStart(word);
        break;
    case Plain:
        // Below a statement that lacks its semicolon
        if (isWord(word, "CREATE") || startsBlockBelow(before, previous, afterComments(ahead)))
            followStart(word);
        break;
    case Create:
        if (!isOneOf(word, {"OR", "REPLACE"}))
            kind = kindOf(word, {{"FUNCTION", Routine},
                                 {"PACKAGE", Routine},
                                 {"PROCEDURE", Routine},
                                 {"RULE", Rule},
                                 {"TRIGGER", Trigger}});
        break;
    case Routine:
    case AfterReturn:
    case NativeRoutine:
        if (bracketDepth <= 0)
            followRoutine(word, ahead);
        break;
    case Trigger:
        if (isWord(word, "EXECUTE"))
            kind = Plain;
        else if (isBlockWord(word) && bracketDepth <= 0 &&
                 !isOneOf(previous, {",", "AS", "FROM", "OF", "ON", "TRIGGER"}))
            kind = Unit; // After those it is a name.
        break;
    case Begin:
        followBegin(word);
        break;
    case Declare:
        if (isWord(previous, "DECLARE"))
            kind = isOneOf(word, {"CURSOR", "TYPE"}) ? Unit : Declare;
        else if (isWord(word, "CURSOR"))
            kind = Plain;
        break;
    case AtomicBody:
        // The END of a CASE, and a column of that name, stand elsewhere.
        if (isWord(word, "END") && isOneOf(previous, {";", "ATOMIC"}))
            kind = Plain;
        break;
    case Rule:
    case ActionList:
    case Unit:
        break;
    }
}

void InnerStatements::followStart(std::string_view word) {
    kind = kindOf(word, {{"BEGIN", Begin}, {"CREATE", Create}, {"DECLARE", Declare}});
    creates |= kind == Create;
}

void InnerStatements::followBegin(std::string_view word) {
    if (isOneOf(word, {"DEFERRABLE", "ISOLATION", "NOT", "READ", "TRANSACTION", "WORK"})) {
        kind = Plain;
    } else if (startsSQL(word)) {
        afterBegin = true;
        followStart(word);
    } else {
        kind = isWord(word, "ATOMIC") ? AtomicBody : Unit;
    }
}

void InnerStatements::followRoutine(std::string_view word, std::string_view ahead) {
    if (isWord(previous, "BEGIN") && isWord(word, "ATOMIC"))
        kind = AtomicBody;
    else if (isWord(previous, "BEGIN") && kind != AfterReturn)
        kind = Unit;
    else if (isOneOf(word, {"LANGUAGE", "RETURNS"}))
        kind = NativeRoutine;
    else if (isWord(word, "RETURN"))
        kind = kind == NativeRoutine ? Plain : AfterReturn;
    else if (isWord(previous, "AS") && ahead.substr(0, 1) != "&") // U&'a string'
        kind = kind != NativeRoutine || isBlockWord(word) ? Unit : kind;
    else if (isWord(previous, "IS") && !(kind == AfterReturn && isTest(word, ahead)))
        kind = Unit;
}

void InnerStatements::followSign(std::string_view sign) {
    afterBegin |= kind == Begin;
    if (kind == Unknown || kind == Begin)
        kind = sign == "<" ? Unit : Plain; // <<label>>
    else if (kind == Rule && sign == "(" && isOneOf(previous, {"DO", "ALSO", "INSTEAD"}))
        kind = ActionList;
    else if (kind == ActionList && bracketDepth == 0)
        kind = Plain;
}

bool InnerStatements::holdsDelimiter(std::string_view ahead) {
    previous = ";";
    if (kind == Declare)
        kind = Unit;
    return kind == Unit || ((kind == AtomicBody || kind == ActionList) && !startsCommand(ahead));
}
