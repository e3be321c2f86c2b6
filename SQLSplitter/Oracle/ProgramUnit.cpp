#include "SQLSplitter/Oracle/ProgramUnit.h"

#include "SQLSplitter/ScriptText.h"

bool ProgramUnit::startsRemark(std::string_view word) const {
    return place == Start && isOneOf(word, {"REM", "REMARK", "PRO", "PROMPT"});
}

void ProgramUnit::checkWord(std::string_view word) {
    switch (place) {
    case Start:
        checkStart(word);
        break;
    case InQuery:
        if (isWord(word, "CREATE"))
            place = AfterCreate;
        else if (isWord(word, "WITH"))
            place = AfterWith;
        break;
    case AfterCreate:
        checkKind(word);
        break;
    case AfterType:
        behindHeader = isWord(word, "BODY");
        place = behindHeader ? InUnit : InDefinition;
        break;
    case AfterWith:
        place = isOneOf(word, {"FUNCTION", "PROCEDURE"}) ? UntilSlash : InQuery;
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
        place = InUnit;
        checkUnitWord(word);
    } else if (isWord(word, "CREATE")) {
        place = AfterCreate;
    } else if (isWord(word, "WITH")) {
        place = AfterWith;
    } else if (isOneOf(word, {"SELECT", "INSERT", "UPDATE", "DELETE", "MERGE", "EXPLAIN"})) {
        place = InQuery;
    } else if (isOneOf(word, {"GRANT", "REVOKE", "AUDIT", "NOAUDIT", "ALTER"})) {
        place = InPrivileges;
    } else {
        place = InCommand;
    }
}

void ProgramUnit::checkKind(std::string_view word) {
    if (isOneOf(word, {"OR", "REPLACE", "EDITIONABLE", "NONEDITIONABLE"}) ||
        isOneOf(word, {"AND", "COMPILE", "RESOLVE", "NOFORCE", "MLE"})) // before JAVA and MODULE
        return;
    behindHeader = isOneOf(word, {"FUNCTION", "PROCEDURE", "PACKAGE"});
    place = behindHeader || isWord(word, "TRIGGER") ? InUnit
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
            levels.push_back(Declarations);
        behindHeader = false;
    } else if (isOneOf(word, {"FUNCTION", "PROCEDURE"})) {
        behindHeader = true;
    } else if (isWord(word, "DECLARE") || (levels.empty() && isWord(word, "COMPOUND"))) {
        levels.push_back(Declarations);
    } else if (isWord(word, "BEGIN")) {
        if (!levels.empty() && levels.back() == Declarations)
            levels.back() = Statements;
        else
            levels.push_back(Statements);
    } else if (isWord(word, "CASE")) {
        levels.push_back(CaseExpression);
    } else if (isWord(word, "END")) {
        behindEnd = true;
    }
}

bool ProgramUnit::close(std::string_view word) {
    behindEnd = false;
    if (levels.empty())
        return false;
    Level closed = levels.back();
    if (closed == Statements && isOneOf(word, {"IF", "LOOP"}))
        return true;
    // A part of a compound trigger is over, and the next one may start: END BEFORE STATEMENT.
    if (closed == Statements && isOneOf(word, {"BEFORE", "AFTER", "INSTEAD"})) {
        levels.back() = Declarations;
        return true;
    }
    levels.pop_back();
    return closed == Statements && isWord(word, "CASE");
}

void ProgramUnit::checkLineEnd() {
    if (place == InCommand)
        place = Start;
}

bool ProgramUnit::holdsSemicolon(std::string_view ahead) {
    if (place == UntilSlash)
        return true;
    if (!keepsSemicolon())
        return false;
    if (behindEnd)
        close({});
    behindHeader = false;
    if (!levels.empty()) {
        if (levels.back() == CaseExpression)
            levels.back() = Statements; // It is a CASE statement.
        return true;
    }
    std::string_view next = behindComments(ahead, DashComments | BlockComments).substr(0, 1);
    if (next != "" && next != "/" && next != ".")
        return false;
    place = Start;
    return true;
}
