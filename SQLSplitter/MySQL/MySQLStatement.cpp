#include "SQLSplitter/MySQL/MySQLStatement.h"

#include "SQLSplitter/BlockStart.h"
#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, SpacedDashComments | HashComments | BlockComments);
}

/** Whether `word` is `keyword` and starts a block. FOR does so only in a loop header: `FOR i IN 1..3 DO`. */
static bool startsBlock(std::string_view word, std::string_view keyword, std::string_view ahead) {
    if (!isWord(word, keyword))
        return false;
    if (keyword != "FOR")
        return true;
    ahead = afterComments(ahead);
    ahead = ahead.substr(0, 1) == "`" ? after(ahead.substr(1), "`") : ahead.substr(firstWord(ahead).size());
    return isWord(firstWord(afterComments(ahead)), "IN");
}

bool MySQLStatement::isBeginOnNewLine(std::string_view before, std::string_view word, std::string_view ahead) const {
    return isWord(word, "BEGIN") && bracketDepth <= 0 && startsBlockOnNewLine(before, previous, afterComments(ahead));
}

void MySQLStatement::checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
    if (keywordState == Body)
        checkBody(before, word, ahead);
    else if (isOneOf(word, {"ALTER", "CREATE"}))
        keywordState = AfterCreate;
    else if (keywordState == AfterCreate)
        checkKind(before, word);
    else if (keywordState == Header && bracketDepth <= 0)
        checkHeader(word, ahead);
    else if (keywordState == OtherCreate && isBeginOnNewLine(before, word, ahead))
        checkHeader(word, ahead);
    previous = word;
}

void MySQLStatement::checkKind(std::string_view before, std::string_view word) {
    // An account name consists of several words with no whitespace between them: DEFINER = bob@db-1.example.com
    bool isAccount = previous == "=" || word[0] == '@' || static_cast<unsigned char>(before.back()) > ' ';
    if (isOneOf(word, {"EVENT", "FUNCTION", "PROCEDURE", "TRIGGER"}))
        keywordState = Header;
    else if (!isOneOf(word, {"AGGREGATE", "DEFINER", "OR", "REPLACE"}) && !isAccount)
        keywordState = OtherCreate;
}

void MySQLStatement::checkHeader(std::string_view word, std::string_view ahead) {
    if (isOneOf(previous, {"EVENT", "FUNCTION", "PROCEDURE", "TRIGGER"}))
        return; // The word is the program's name, or the IF of IF NOT EXISTS.
    for (std::string_view start : {"BEGIN", "CASE", "FOR", "IF", "LOOP", "REPEAT", "WHILE"})
        if (startsBlock(word, start, ahead)) {
            keywordState = Body;
            bodyStart = start;
            openBlocks = start != "IF"; // An IF block is counted at its THEN.
        }
    bool isStatementKeyword =
        isOneOf(word, {"CALL", "DELETE", "DROP", "INSERT", "REPLACE", "RETURN", "SELECT", "SET", "UPDATE", "WITH"});
    // These keywords also occur in the header: AFTER INSERT, CHARACTER SET, RETURNS SET('a', 'b').
    if (isStatementKeyword && !isOneOf(previous, {"AFTER", "BEFORE", "CHARACTER", "RETURNS"}))
        keywordState = Other; // The body is a simple statement, not a block.
}

void MySQLStatement::checkBody(std::string_view before, std::string_view word, std::string_view ahead) {
    bool startsStatement =
        openCases == 0 && isOneOf(previous, {";", ":", "BEGIN", "DO", "ELSE", "LOOP", "REPEAT", "THEN"});
    auto blockMayStart = [&] { return startsStatement || inHandler || isBeginOnNewLine(before, word, ahead); };
    if (isWord(word, "END")) {
        if (openCases > 0)
            openCases -= !isOneOf(previous, {"CASE", "ELSE", "THEN", "WHEN"}); // After these, `end` is a column.
        else if (openBlocks > 0 && endsBlock(before, ahead) && --openBlocks == 0)
            keywordState = Other;
    } else if (blockMayStart() && startsBlock(word, bodyStart, ahead)) {
        ++openBlocks;
    } else if (isWord(word, "CASE")) {
        openCases += !startsStatement && !isWord(previous, "END");
    } else if (isWord(word, "THEN")) {
        openBlocks += openBlocks == 0 && openCases == 0;
    } else if (isWord(word, "HANDLER")) {
        inHandler = true;
    }
}

bool MySQLStatement::endsBlock(std::string_view before, std::string_view ahead) const {
    ahead = afterComments(ahead);
    std::string_view kind = firstWord(ahead);
    if (!isWord(bodyStart, "BEGIN"))
        return isWord(kind, bodyStart) && (bodyStart != "FOR" || previous == ";"); // not in ORDER BY end FOR UPDATE
    if (isOneOf(kind, {"CASE", "FOR", "IF", "LOOP", "REPEAT", "WHILE"}))
        return false;
    // END closes the block where a statement could start. Elsewhere it is an identifier, unless `END;` starts a line:
    // then the last statement of the block is still being typed.
    bool isOnOwnLine = endsAtLineStart(before) && ahead.substr(0, 1) == ";";
    return isOneOf(previous, {";", "BEGIN"}) || (isOnOwnLine && previous != ",");
}

bool MySQLStatement::continuesAfterDelimiter() {
    previous = ";";
    openCases = 0;
    inHandler = false;
    return keywordState == Body && openBlocks > 0;
}
