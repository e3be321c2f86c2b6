#include "SQLSplitter/Oracle/ProgramUnit.h"

#include "frame/text/ScriptText.h"

bool ProgramUnit::startsRemark(std::string_view word) const {
    return keywordState == Start && isOneOf(word, {"REM", "REMARK", "PRO", "PROMPT"});
}

void ProgramUnit::checkKeyword(std::string_view word) {
    switch (keywordState) {
    case Start:
        checkStart(word);
        break;
    case InQuery:
        if (isWord(word, "CREATE"))
            keywordState = AfterCreate;
        else if (isWord(word, "WITH"))
            keywordState = AfterWith;
        break;
    case AfterCreate:
        checkKind(word);
        break;
    case AfterType:
        behindHeader = isWord(word, "BODY");
        keywordState = behindHeader ? InUnit : InDefinition;
        break;
    case AfterWith:
        keywordState = isOneOf(word, {"FUNCTION", "PROCEDURE"}) ? UntilSlash : InQuery;
        break;
    case InUnit:
        checkUnitWord(word);
        break;
    case InCommand:
    case InPrivileges:
    case InDefinition:
    case UntilSlash:
        break;
    }
}

void ProgramUnit::checkStart(std::string_view word) {
    if (isOneOf(word, {"BEGIN", "DECLARE"})) {
        keywordState = InUnit;
        checkUnitWord(word);
    } else if (isWord(word, "CREATE")) {
        keywordState = AfterCreate;
    } else if (isWord(word, "WITH")) {
        keywordState = AfterWith;
    } else if (isOneOf(word, {"SELECT", "INSERT", "UPDATE", "DELETE", "MERGE", "EXPLAIN"})) {
        keywordState = InQuery;
    } else if (isOneOf(word, {"GRANT", "REVOKE", "AUDIT", "NOAUDIT", "ALTER"})) {
        keywordState = InPrivileges;
    } else {
        keywordState = InCommand;
    }
}

void ProgramUnit::checkKind(std::string_view word) {
    if (isOneOf(word, {"OR", "REPLACE", "EDITIONABLE", "NONEDITIONABLE"}) ||
        isOneOf(word, {"AND", "COMPILE", "RESOLVE", "NOFORCE", "MLE"})) // before JAVA and MODULE
        return;
    behindHeader = isOneOf(word, {"FUNCTION", "PROCEDURE", "PACKAGE"});
    keywordState = behindHeader || isWord(word, "TRIGGER") ? InUnit
                   : isWord(word, "TYPE")                  ? AfterType
                   : isWord(word, "LIBRARY")               ? InDefinition
                   : isOneOf(word, {"JAVA", "MODULE"})     ? UntilSlash
                   : isWord(word, "AUDIT")                 ? InPrivileges
                                                           : InQuery;
}

void ProgramUnit::checkUnitWord(std::string_view word) {
    if (behindEnd && close(word))
        return;
    if (isOneOf(word, {"IS", "AS"})) {
        if (behindHeader)
            blockStack.push_back(Declarations);
        behindHeader = false;
    } else if (isOneOf(word, {"FUNCTION", "PROCEDURE"})) {
        behindHeader = true;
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
        behindEnd = true;
    }
}

bool ProgramUnit::close(std::string_view word) {
    behindEnd = false;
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

void ProgramUnit::checkLineEnd() {
    if (keywordState == InCommand)
        keywordState = Start;
}

bool ProgramUnit::holdsDelimiter(std::string_view ahead) {
    if (keywordState == UntilSlash)
        return true;
    if (!keepsSemicolon())
        return false;
    if (behindEnd)
        close({});
    behindHeader = false;
    if (!blockStack.empty()) {
        if (blockStack.back() == CaseExpression)
            blockStack.back() = Statements; // It is a CASE statement.
        return true;
    }
    std::string_view next = behindComments(ahead, DashComments | BlockComments).substr(0, 1);
    if (next != "" && next != "/" && next != ".")
        return false;
    keywordState = Start;
    return true;
}
