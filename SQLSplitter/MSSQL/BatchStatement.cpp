#include "SQLSplitter/MSSQL/BatchStatement.h"

#include "frame/text/ScriptText.h"

static bool goesOnWith(std::string_view text, std::initializer_list<std::string_view> words) {
    return isOneOf(firstWord(behindComments(text, DashComments | NestedComments)), words);
}

/**
 * Whether the word between these texts is a label. A colon has other uses too: `geometry::Point(1, 2, 0)`,
 * `JSON_OBJECT(name: 1)`, and `C:\data` in a command to the client.
 */
static bool isLabel(std::string_view before, std::string_view ahead) {
    if (ahead.substr(0, 1) != ":" || isOneOf(ahead.substr(1, 1), {":", "\\"}))
        return false;
    size_t last = before.find_last_not_of(BlanksOfLine);
    return last == std::string_view::npos || (before[last] != '(' && before[last] != ',');
}

void BatchStatement::checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
    ++wordsBehindAlways;
    inBatchBody |= isLabel(before, ahead);

    switch (keywordState) {
    case Start:
        keywordState = isOneOf(word, {"CREATE", "ALTER"}) ? AfterCreate : Inside;
        break;
    case AfterCreate:
        inBatchBody |= isOneOf(word, {"FUNCTION", "PROC", "PROCEDURE", "TRIGGER"});
        keywordState = isOneOf(word, {"OR", "ALTER"}) ? AfterCreate : Inside;
        break;
    case Inside:
        break;
    }

    if (isWord(word, "CASE")) {
        ++openCases;
    } else if (isWord(word, "BEGIN")) {
        openCases = 0; // No CASE holds a BEGIN, so one that is open lacks its END.
        openBlocks += !goesOnWith(ahead, {"TRAN", "TRANSACTION", "DISTRIBUTED", "DIALOG", "CONVERSATION"});
    } else if (isWord(word, "END")) {
        if (openCases > 0)
            --openCases;
        else if (openBlocks > 0 && wordsBehindAlways != 3 && !goesOnWith(ahead, {"CONVERSATION"}))
            --openBlocks;
    } else if (isWord(word, "GOTO")) {
        inBatchBody = true;
    } else if (isWord(word, "MERGE")) {
        inMerge |= !goesOnWith(ahead, {"JOIN", "UNION", "RANGE"});
    } else if (isWord(word, "ALWAYS")) {
        wordsBehindAlways = 0;
    }
}

bool BatchStatement::holdsDelimiter(std::string_view ahead) {
    if (!inBatchBody && openBlocks == 0 && !goesOnWith(ahead, {"ELSE"}))
        return false;
    openCases = 0;
    inMerge = false;
    return true;
}
