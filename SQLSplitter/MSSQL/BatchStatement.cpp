#include "SQLSplitter/MSSQL/BatchStatement.h"

#include "frame/text/ScriptText.h"

static bool goesOnWith(std::string_view text, std::initializer_list<std::string_view> words) {
    return isOneOf(firstWord(behindComments(text, DashComments | NestedComments)), words);
}

/** Two colons stand behind the class of an object or behind a type: `SCHEMA::sales`, `geometry::Point(1, 2, 0)`. */
static bool startsWithOneColon(std::string_view text) {
    return !text.empty() && text[0] == ':' && (text.size() == 1 || text[1] != ':');
}

void BatchStatement::checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
    ++wordsBehindAlways;
    // Further on in a line it may belong to a path, in a command to the client.
    if (startsWithOneColon(ahead) && (keywordState == Start || endsAtLineStart(before)))
        inBatchBody = true;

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
