#include "SQLSplitter/PostgreSQL/InnerStatements.h"

#include "frame/text/ScriptText.h"

/** Whether a command comes next that the server takes in no body. Then the end of the body before it is missing. */
static bool startsCommand(std::string_view text) {
    std::string_view next = firstWord(behindComments(text, DashComments | NestedComments));
    return isOneOf(next, {"ALTER", "CREATE", "DROP", "GRANT"});
}

InnerStatements::Kind InnerStatements::kindOf(std::string_view word, std::initializer_list<KindOfWord> kinds) {
    for (auto [start, kind] : kinds)
        if (isWord(word, start))
            return kind;
    return Plain;
}

void InnerStatements::followWord(std::string_view word) {
    switch (kind) {
    case Unknown:
        kind = kindOf(word, {{"BEGIN", Begin}, {"CREATE", Create}, {"DECLARE", Declare}});
        break;
    case Create:
        if (!isOneOf(word, {"OR", "REPLACE"}))
            kind = kindOf(word, {{"FUNCTION", Routine},
                                 {"PACKAGE", Unit},
                                 {"PROCEDURE", Routine},
                                 {"RULE", Rule},
                                 {"TRIGGER", Trigger}});
        break;
    case Routine:
    case NativeRoutine:
        if (bracketDepth > 0)
            break;
        if (isWord(word, "ATOMIC") && isWord(previous, "BEGIN"))
            kind = AtomicBody;
        else if (isOneOf(word, {"LANGUAGE", "RETURNS"}))
            kind = NativeRoutine;
        else if (kind == Routine && isOneOf(previous, {"AS", "IS"}) && !isOneOf(word, {"NOT", "NULL"}))
            kind = Unit;
        break;
    case Trigger:
        // Not a column or table of that name.
        if (isOneOf(word, {"BEGIN", "DECLARE"}) && !isOneOf(previous, {"OF", ",", "ON"}))
            kind = Unit;
        break;
    case Begin:
        kind = isOneOf(word, {"DEFERRABLE", "ISOLATION", "NOT", "READ", "TRANSACTION", "WORK"}) ? Plain : Unit;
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
    case Plain:
    case ActionList:
    case Unit:
        break;
    }
    previous = word;
}

void InnerStatements::followSign(std::string_view sign) {
    if (kind == Unknown)
        kind = sign == "<" ? Unit : Plain; // <<label>>
    else if (kind == Begin)
        kind = Unit;
    else if (kind == Rule && sign == "(" && isOneOf(previous, {"DO", "ALSO", "INSTEAD"}))
        kind = ActionList;
    else if (kind == ActionList && bracketDepth == 0)
        kind = Plain;
    previous = sign;
}

bool InnerStatements::holdsDelimiter(std::string_view ahead) {
    previous = ";";
    if (kind == Declare)
        kind = Unit;
    return kind == Unit || ((kind == AtomicBody || kind == ActionList) && !startsCommand(ahead));
}
