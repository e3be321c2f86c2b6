#include "SQLSplitter/SQLite/TriggerBody.h"

#include "frame/text/ScriptText.h"

void TriggerBody::checkKeyword(std::string_view word) {
    switch (triggerState) {
    case Other:
        if (isWord(word, "CREATE"))
            triggerState = AfterCreate;
        break;
    case AfterCreate:
        if (!isOneOf(word, {"CREATE", "OR", "REPLACE", "TEMP", "TEMPORARY"}))
            triggerState = isWord(word, "TRIGGER") ? BeforeBody : Other;
        break;
    case BeforeBody:
        if (isWord(word, "BEGIN"))
            triggerState = AfterBegin;
        break;
    case AfterBegin:
        if (isWord(word, "END"))
            triggerState = BeforeBody; // The body is empty, or has not started yet: UPDATE OF begin, end ON t
        else if (isOneOf(word, {"DELETE", "INSERT", "REPLACE", "SELECT", "UPDATE", "VALUES", "WITH"}))
            triggerState = InBody;
        break;
    case InBody:
        break;
    case AfterDelimiter:
        triggerState = isWord(word, "END") ? Other : InBody;
        break;
    }
}

bool TriggerBody::continuesAfterDelimiter() {
    bool isBodyOpen = triggerState == AfterBegin || triggerState == InBody || triggerState == AfterDelimiter;
    if (!isBodyOpen)
        return false;
    triggerState = AfterDelimiter;
    return true;
}
