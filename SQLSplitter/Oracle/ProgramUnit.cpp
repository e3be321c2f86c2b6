#include "SQLSplitter/Oracle/ProgramUnit.h"

#include "SQLSplitter/BlockStart.h"
#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, DashComments | BlockComments);
}

/** Whether a statement of SQL starts with the word. SET is left to the client, whose settings are far more common. */
static bool startsSQL(std::string_view word) {
    return isOneOf(word, {"ADMINISTER", "ALTER",    "ANALYZE",   "ASSOCIATE",    "AUDIT",    "CALL",    "COMMENT",
                          "COMMIT",     "CREATE",   "DELETE",    "DISASSOCIATE", "DROP",     "EXPLAIN", "FLASHBACK",
                          "GRANT",      "INSERT",   "LOCK",      "MERGE",        "NOAUDIT",  "PURGE",   "RENAME",
                          "REVOKE",     "ROLLBACK", "SAVEPOINT", "SELECT",       "TRUNCATE", "UPDATE",  "WITH"});
}

bool ProgramUnit::startsRemark(std::string_view word) const {
    return keywordState == Start && isRemarkCommand(word);
}

void ProgramUnit::followWord(std::string_view word) {
    switch (keywordState) {
    case Start:
        checkStart(word);
        break;
    case AfterCreate:
        checkKind(word);
        break;
    case AfterType:
        afterHeader = isWord(word, "BODY");
        keywordState = afterHeader ? InUnit : InDefinition;
        break;
    case AfterWith:
        keywordState = isOneOf(word, {"FUNCTION", "PROCEDURE"}) ? UntilSlash : InQuery;
        break;
    case InUnit:
        checkUnitWord(word);
        break;
    case InCommand:
    case InQuery:
    case InDefinition:
    case UntilSlash:
        break;
    }
}

void ProgramUnit::checkStart(std::string_view word) {
    if (isBlockWord(word)) {
        keywordState = InUnit;
        knownKind = Block;
        checkUnitWord(word);
    } else if (startsSQL(word)) {
        keywordState = isWord(word, "CREATE") ? AfterCreate : isWord(word, "WITH") ? AfterWith : InQuery;
        if (knownKind == Empty) // not the line below CURSOR c IS
            knownKind = SQL;
    } else {
        keywordState = InCommand;
        knownKind = isWord(word, "END") ? SpareEnd : Other;
    }
}

void ProgramUnit::checkQueryWord(std::string_view before, std::string_view word, std::string_view ahead) {
    if (isWord(word, "WITH")) {
        keywordState = AfterWith;
    } else if (isWord(word, "CREATE")) {
        // GRANT CREATE PROCEDURE names a privilege.
        if (!isOneOf(previous, {",", "ACTIONS", "AUDIT", "GRANT", "NOAUDIT", "PRIVILEGES", "REVOKE"}) ||
            isWord(firstWord(afterComments(ahead)), "OR"))
            keywordState = AfterCreate;
    } else if (isBlockWord(word) && startsBlockBelow(before, previous, afterComments(ahead))) {
        checkStart(word);
    }
}

void ProgramUnit::checkKind(std::string_view word) {
    if (isOneOf(word, {"OR", "REPLACE", "EDITIONABLE", "NONEDITIONABLE"}) ||
        isOneOf(word, {"AND", "COMPILE", "RESOLVE", "NOFORCE", "MLE"})) // before JAVA and MODULE
        return;
    afterHeader = isOneOf(word, {"FUNCTION", "PROCEDURE", "PACKAGE"});
    keywordState = afterHeader || isWord(word, "TRIGGER") ? InUnit
                   : isWord(word, "TYPE")                 ? AfterType
                   : isWord(word, "LIBRARY")              ? InDefinition
                   : isOneOf(word, {"JAVA", "MODULE"})    ? UntilSlash
                                                          : InQuery;
    if (keywordState != InQuery)
        knownKind = Created;
}

void ProgramUnit::checkUnitWord(std::string_view word) {
    if (afterEnd && close(word))
        return;
    if (isOneOf(word, {"IS", "AS"})) {
        if (afterHeader)
            blockStack.push_back(Declarations);
        afterHeader = false;
    } else if (isOneOf(word, {"FUNCTION", "PROCEDURE"})) {
        afterHeader = true;
    } else if (isWord(word, "DECLARE") || (blockStack.empty() && isWord(word, "COMPOUND"))) {
        blockStack.push_back(Declarations);
    } else if (isWord(word, "BEGIN")) {
        if (!blockStack.empty() && blockStack.back() == Declarations)
            blockStack.back() = Statements;
        else
            blockStack.push_back(Statements);
    } else if (isWord(word, "CASE")) {
        blockStack.push_back(CaseExpression);
    } else if (isWord(word, "END")) {
        afterEnd = true;
    }
}

bool ProgramUnit::close(std::string_view word) {
    afterEnd = false;
    if (blockStack.empty())
        return false;
    Level closed = blockStack.back();
    if (closed == Statements && isOneOf(word, {"IF", "LOOP"}))
        return true;
    // A part of a compound trigger is over, and the next one may start: END BEFORE STATEMENT.
    if (closed == Statements && isOneOf(word, {"BEFORE", "AFTER", "INSTEAD"})) {
        blockStack.back() = Declarations;
        return true;
    }
    blockStack.pop_back();
    return closed == Statements && isWord(word, "CASE");
}

void ProgramUnit::checkLabel() {
    if (keywordState == Start) {
        keywordState = InUnit;
        knownKind = Block;
    }
}

void ProgramUnit::checkLineEnd() {
    if (keywordState == InCommand)
        keywordState = bracketDepth > 0 ? InQuery : Start;
}

bool ProgramUnit::holdsDelimiter(std::string_view ahead) {
    if (keywordState == UntilSlash)
        return true;
    if (!keepsSemicolon())
        return false;
    if (afterEnd)
        close({});
    afterHeader = false;
    if (!blockStack.empty()) {
        if (blockStack.back() == CaseExpression)
            blockStack.back() = Statements; // It is a CASE statement.
        return true;
    }
    std::string_view next = afterComments(ahead).substr(0, 1);
    if (next != "" && next != "/" && next != ".")
        return false;
    keywordState = Start;
    return true;
}
