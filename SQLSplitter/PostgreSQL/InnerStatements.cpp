#include "SQLSplitter/PostgreSQL/InnerStatements.h"

#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, DashComments | NestedComments);
}

/**
 * Whether `word`, which follows IS, completes a predicate such as `x IS JSON`. Otherwise it starts the first
 * declaration of a unit, as in `IS json CLOB`.
 */
static bool completesIsPredicate(std::string_view word, std::string_view ahead) {
    if (isOneOf(word, {"DISTINCT", "FALSE", "NOT", "NULL", "TRUE"}))
        return true;
    std::string_view next = firstWord(afterComments(ahead));
    return isOneOf(word, {"DOCUMENT", "JSON", "NFC", "NFD", "NFKC", "NFKD", "NORMALIZED", "UNKNOWN"}) &&
           isOneOf(next, {"", "AND", "ARRAY", "ELSE", "END", "IS", "NORMALIZED", "OBJECT", "OR", "SCALAR", "THEN",
                          "VALUE", "WHEN", "WITH", "WITHOUT"});
}

/** Whether the word can start a SQL statement. */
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

/**
 * Whether the text starts with a statement that the server does not allow in a BEGIN ATOMIC body or in the actions of a
 * rule. Such a statement shows that the preceding body is unclosed.
 */
static bool startsTopLevelStatement(std::string_view text) {
    std::string_view next = firstWord(afterComments(text));
    return isOneOf(next, {"ALTER", "CREATE", "DROP", "GRANT"});
}

InnerStatements::Kind InnerStatements::kindOf(std::string_view word, std::initializer_list<KindOfWord> kinds) {
    for (auto [start, kind] : kinds)
        if (isWord(word, start))
            return kind;
    return Plain;
}

void InnerStatements::trackWord(std::string_view before, std::string_view word, std::string_view ahead) {
    switch (kind) {
    case Unknown:
        trackStart(word);
        break;
    case Plain:
        // A CREATE or a block may follow a statement whose semicolon is missing.
        if (isWord(word, "CREATE") || startsBlockOnNewLine(before, previous, afterComments(ahead)))
            trackStart(word);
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
            trackRoutine(word, ahead);
        break;
    case Trigger:
        if (isWord(word, "EXECUTE"))
            kind = Plain;
        else if (startsTriggerBody(word))
            kind = Unit;
        break;
    case Begin:
        trackBegin(word);
        break;
    case Declare:
        if (isWord(previous, "DECLARE"))
            kind = isOneOf(word, {"CURSOR", "TYPE"}) ? Unit : Declare;
        else if (isWord(word, "CURSOR"))
            kind = Plain;
        break;
    case AtomicBody:
        // Only an END where a statement could start closes the body. Any other closes a CASE or is a column.
        if (isWord(word, "END") && isOneOf(previous, {";", "ATOMIC"}))
            kind = Plain;
        break;
    case Rule:
    case ActionList:
    case Unit:
        break;
    }
}

/** Whether the word is a BEGIN or DECLARE that starts a trigger's body, and not an identifier: `UPDATE OF begin`. */
bool InnerStatements::startsTriggerBody(std::string_view word) const {
    return isBlockWord(word) && bracketDepth <= 0 && !isOneOf(previous, {",", "AS", "FROM", "OF", "ON", "TRIGGER"});
}

void InnerStatements::trackStart(std::string_view word) {
    kind = kindOf(word, {{"BEGIN", Begin}, {"CREATE", Create}, {"DECLARE", Declare}});
    creates |= kind == Create;
}

void InnerStatements::trackBegin(std::string_view word) {
    if (isOneOf(word, {"DEFERRABLE", "ISOLATION", "NOT", "READ", "TRANSACTION", "WORK"})) {
        kind = Plain;
    } else if (startsSQL(word)) {
        afterBegin = true;
        trackStart(word);
    } else {
        kind = isWord(word, "ATOMIC") ? AtomicBody : Unit;
    }
}

void InnerStatements::trackRoutine(std::string_view word, std::string_view ahead) {
    if (isWord(previous, "BEGIN") && isWord(word, "ATOMIC"))
        kind = AtomicBody;
    else if (isWord(previous, "BEGIN") && kind != AfterReturn)
        kind = Unit;
    else if (isOneOf(word, {"LANGUAGE", "RETURNS"}))
        kind = NativeRoutine;
    else if (isWord(word, "RETURN"))
        kind = kind == NativeRoutine ? Plain : AfterReturn;
    else if (isWord(previous, "AS") && ahead.substr(0, 1) != "&") // In AS U&'...' the body is a string.
        kind = kind != NativeRoutine || isBlockWord(word) ? Unit : kind;
    else if (isWord(previous, "IS") && !(kind == AfterReturn && completesIsPredicate(word, ahead)))
        kind = Unit;
}

void InnerStatements::trackPunctuation(std::string_view punctuation) {
    afterBegin |= kind == Begin;
    if (kind == Unknown || kind == Begin)
        kind = punctuation == "<" ? Unit : Plain; // <<label>>
    else if (kind == Rule && punctuation == "(" && isOneOf(previous, {"DO", "ALSO", "INSTEAD"}))
        kind = ActionList;
    else if (kind == ActionList && bracketDepth == 0)
        kind = Plain;
}

bool InnerStatements::continuesAfterDelimiter(std::string_view ahead) {
    previous = ";";
    if (kind == Declare)
        kind = Unit;
    bool inStatementList = kind == AtomicBody || kind == ActionList;
    return kind == Unit || (inStatementList && !startsTopLevelStatement(ahead));
}
