#include "SQLSplitter/SQLite/TriggerBody.h"

#include "frame/text/ScriptText.h"

void TriggerBody::checkKeyword(std::string_view word) {
    switch (triggerState) {
    case Other:
        if (isWord(word, "CREATE"))
            triggerState = AfterCreate;
        break;
    case AfterCreate:
        if (!isOneOf(word, {"TEMP", "TEMPORARY"}))
            triggerState = isWord(word, "TRIGGER") ? BeforeBody : Other;
        break;
    case BeforeBody:
        if (isWord(word, "BEGIN"))
            triggerState = InBody;
        break;
    case InBody:
        break;
    case BehindDelimiter:
        triggerState = isWord(word, "END") ? Other : InBody;
        break;
    }
}

bool TriggerBody::holdsDelimiter() {
    if (triggerState != InBody && triggerState != BehindDelimiter)
        return false;
    triggerState = BehindDelimiter;
    return true;
}
