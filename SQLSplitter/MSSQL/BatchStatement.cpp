#include "SQLSplitter/MSSQL/BatchStatement.h"

#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, DashComments | NestedComments);
}

static bool continuesWith(std::string_view text, std::initializer_list<std::string_view> words) {
    return isOneOf(firstWord(afterComments(text)), words);
}

/** Whether the text starts with a reserved word that can follow a label and cannot start a value. */
static bool startsStatement(std::string_view text) {
    // clang-format off
    return continuesWith(text, {
        "ALTER", "BACKUP", "BEGIN", "BREAK", "BULK", "CHECKPOINT", "CLOSE", "COMMIT", "CONTINUE", "CREATE", "DBCC",
        "DEALLOCATE", "DECLARE", "DELETE", "DENY", "DROP", "END", "EXEC", "EXECUTE", "FETCH", "GOTO", "GRANT", "IF",
        "INSERT", "KILL", "MERGE", "OPEN", "PRINT", "RAISERROR", "RESTORE", "RETURN", "REVERT", "REVOKE", "ROLLBACK",
        "SAVE", "SELECT", "SET", "TRUNCATE", "UPDATE", "USE", "WAITFOR", "WHILE", "WITH"});
    // clang-format on
}

/**
 * Whether the word between `before` and `ahead` is a label. A colon has other uses too: `geometry::Point(1, 2, 0)`,
 * `JSON_OBJECT(name: 1)`, and `C:\data` in a client command.
 */
bool BatchStatement::isLabel(std::string_view before, std::string_view ahead) const {
    if (ahead.substr(0, 1) != ":" || isOneOf(ahead.substr(1, 1), {":", "\\"}))
        return false;
    // A label cannot appear inside parentheses. But if the word starts a line and a statement follows the colon, the
    // parentheses are assumed to be unclosed.
    if (arguments.inParentheses())
        return endsAtLineStart(before) && startsStatement(ahead.substr(1));
    size_t last = before.find_last_not_of(InlineWhitespace);
    return last == std::string_view::npos || before[last] != ',';
}

/** Whether the END before `ahead` closes a block, unlike those in AS ROW END and END CONVERSATION. */
bool BatchStatement::endClosesBlock(std::string_view ahead) const {
    return openBlocks > 0 && wordsAfterAlways != WordsToRowEnd && !continuesWith(ahead, {"CONVERSATION"});
}

void BatchStatement::checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
    ++wordsAfterAlways;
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
        openCases = 0; // A CASE cannot contain BEGIN, so any open CASE is missing its END.
        openBlocks += !continuesWith(ahead, {"TRAN", "TRANSACTION", "DISTRIBUTED", "DIALOG", "CONVERSATION"});
    } else if (isWord(word, "END")) {
        if (openCases > 0)
            --openCases;
        else if (endClosesBlock(ahead))
            --openBlocks;
    } else if (isWord(word, "GOTO")) {
        inBatchBody = true;
    } else if (isWord(word, "MERGE")) {
        inMerge |= !continuesWith(ahead, {"JOIN", "UNION", "RANGE"});
    } else if (isWord(word, "ALWAYS")) {
        wordsAfterAlways = 0;
    }
}

bool BatchStatement::continuesAfterDelimiter(std::string_view ahead) {
    if (arguments.checkSemicolon(ahead))
        return true;
    if (!inBatchBody && openBlocks == 0 && !continuesWith(ahead, {"ELSE"}))
        return false;
    openCases = 0;
    inMerge = false;
    return true;
}
