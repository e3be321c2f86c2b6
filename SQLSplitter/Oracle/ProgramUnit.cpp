#include "SQLSplitter/Oracle/ProgramUnit.h"

#include "SQLSplitter/BlockStart.h"
#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, DashComments | BlockComments);
}

/** Whether the word starts a SQL statement. SET is omitted, because it is far more often a client command. */
static bool startsSQL(std::string_view word) {
    return isOneOf(word, {"ADMINISTER", "ALTER",    "ANALYZE",   "ASSOCIATE",    "AUDIT",    "CALL",    "COMMENT",
                          "COMMIT",     "CREATE",   "DELETE",    "DISASSOCIATE", "DROP",     "EXPLAIN", "FLASHBACK",
                          "GRANT",      "INSERT",   "LOCK",      "MERGE",        "NOAUDIT",  "PURGE",   "RENAME",
                          "REVOKE",     "ROLLBACK", "SAVEPOINT", "SELECT",       "TRUNCATE", "UPDATE",  "WITH"});
}

static bool isExecCommand(std::string_view word) {
    return word.size() > 3 && isCommand(word, "EXECUTE");
}

/** Whether only whitespace and comments follow on the line. */
static bool endsLine(std::string_view ahead) {
    std::string_view rest = afterComments(ahead);
    return rest.empty() || ahead.substr(0, ahead.size() - rest.size()).find_first_of("\r\n") != ahead.npos;
}

/**
 * Whether a slash line or the end of the text follows. A complete unit still includes the whitespace and comments up to
 * there.
 */
static bool isBeforeTerminator(std::string_view ahead) {
    std::string_view next = afterComments(ahead).substr(0, 1);
    return next.empty() || next == "/" || next == ".";
}

bool ProgramUnit::startsRemark(std::string_view word) const {
    return keywordState == Start && isRemarkCommand(word);
}

void ProgramUnit::trackWord(std::string_view word) {
    switch (keywordState) {
    case Start:
        checkStart(word);
        break;
    case AfterCreate:
        checkKind(word);
        break;
    case AfterType:
        inHeader = isWord(word, "BODY");
        keywordState = inHeader ? InUnit : InDefinition;
        break;
    case AfterWith:
        keywordState = isOneOf(word, {"FUNCTION", "PROCEDURE"}) ? UntilSlash : InQuery;
        break;
    case InUnit:
        checkUnitWord(word);
        break;
    case InCommand:
    case InExec:
    case InExecBlock:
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
        if (knownKind == Empty) // A query on the line after CURSOR c IS is still a fragment of a unit.
            knownKind = SQL;
    } else {
        keywordState = isExecCommand(word) ? InExec : InCommand;
        knownKind = isWord(word, "END") ? UnmatchedEnd : Other;
    }
}

void ProgramUnit::checkQueryWord(std::string_view before, std::string_view word, std::string_view ahead) {
    if (isWord(word, "WITH")) {
        keywordState = AfterWith;
    } else if (isWord(word, "CREATE")) {
        // In GRANT CREATE PROCEDURE, CREATE is part of a privilege. CREATE OR REPLACE never is.
        bool mayBePrivilege = isOneOf(previous, {",", "ACTIONS", "AUDIT", "GRANT", "NOAUDIT", "PRIVILEGES", "REVOKE"});
        if (!mayBePrivilege || isWord(firstWord(afterComments(ahead)), "OR"))
            keywordState = AfterCreate;
    } else if (isBlockWord(word) && startsBlockOnNewLine(before, previous, afterComments(ahead))) {
        checkStart(word);
    }
}

void ProgramUnit::checkKind(std::string_view word) {
    if (isOneOf(word, {"OR", "REPLACE", "EDITIONABLE", "NONEDITIONABLE"}) ||
        isOneOf(word, {"AND", "COMPILE", "RESOLVE", "NOFORCE", "MLE"})) // modifiers of JAVA and MODULE
        return;
    inHeader = isOneOf(word, {"FUNCTION", "PROCEDURE", "PACKAGE"});
    keywordState = inHeader || isWord(word, "TRIGGER") ? InUnit
                   : isWord(word, "TYPE")              ? AfterType
                   : isWord(word, "LIBRARY")           ? InDefinition
                   : isOneOf(word, {"JAVA", "MODULE"}) ? UntilSlash
                                                       : InQuery;
    if (keywordState != InQuery)
        knownKind = StoredUnit;
}

void ProgramUnit::checkUnitWord(std::string_view word) {
    if (afterEnd && close(word))
        return;
    if (isOneOf(word, {"IS", "AS"})) {
        if (inHeader)
            blockStack.push_back(Declarations);
        inHeader = false;
    } else if (isOneOf(word, {"FUNCTION", "PROCEDURE"})) {
        inHeader = true;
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
    // A section of a compound trigger has ended, and another may follow: END BEFORE STATEMENT.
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

bool ProgramUnit::endsAtLineBreak(std::string_view ahead) {
    const bool isExec = inExec();
    if (isExec && previous == "-") { // continues the command on the next line
        previous = {};
        return false;
    }
    if (isExec || keywordState == InCommand)
        keywordState = bracketDepth > 0 ? InQuery : Start;
    return isExec && keywordState == Start && !isBeforeTerminator(ahead);
}

bool ProgramUnit::continuesAfterDelimiter(std::string_view ahead) {
    if (keywordState == UntilSlash)
        return true;
    if (inExec() && !endsLine(ahead)) {
        keywordState = InExecBlock;
        return true;
    }
    if (!keepsSemicolon())
        return false;
    if (afterEnd)
        close({});
    inHeader = false;
    if (!blockStack.empty()) {
        if (blockStack.back() == CaseExpression)
            blockStack.back() = Statements; // Only a CASE statement can contain a semicolon.
        return true;
    }
    if (!isBeforeTerminator(ahead))
        return false;
    keywordState = Start;
    return true;
}
