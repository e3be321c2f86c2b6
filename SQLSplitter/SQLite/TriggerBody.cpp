#include "SQLSplitter/SQLite/TriggerBody.h"

#include "SQLSplitter/ScriptText.h"

void TriggerBody::checkKeyword(std::string_view word) {
    switch (place) {
    case Other:
        if (isWord(word, "CREATE"))
            place = AfterCreate;
        break;
    case AfterCreate:
        if (!isOneOf(word, {"TEMP", "TEMPORARY"}))
            place = isWord(word, "TRIGGER") ? BeforeBody : Other;
        break;
    case BeforeBody:
        if (isWord(word, "BEGIN"))
            place = InBody;
        break;
    case InBody:
        break;
    case BehindDelimiter:
        place = isWord(word, "END") ? Other : InBody;
        break;
    }
}

bool TriggerBody::holdsDelimiter() {
    if (place != InBody && place != BehindDelimiter)
        return false;
    place = BehindDelimiter;
    return true;
}
