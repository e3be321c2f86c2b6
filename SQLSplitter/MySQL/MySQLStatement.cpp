#include "SQLSplitter/MySQL/MySQLStatement.h"

#include "SQLSplitter/BlockStart.h"
#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, SpacedDashComments | HashComments | BlockComments);
}

/** Whether the word, with this text after it, is the keyword of a block. A FOR is one in FOR i IN 1..3 DO only. */
static bool startsBlock(std::string_view word, std::string_view keyword, std::string_view ahead) {
    if (!isWord(word, keyword))
        return false;
    if (keyword != "FOR")
        return true;
    ahead = afterComments(ahead);
    ahead = ahead.substr(0, 1) == "`" ? after(ahead.substr(1), "`") : ahead.substr(firstWord(ahead).size());
    return isWord(firstWord(afterComments(ahead)), "IN");
}

bool MySQLStatement::beginsBelow(std::string_view before, std::string_view word, std::string_view ahead) const {
    return isWord(word, "BEGIN") && bracketDepth <= 0 && startsBlockBelow(before, previous, afterComments(ahead));
}

void MySQLStatement::checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
    if (keywordState == Body)
        checkBody(before, word, ahead);
    else if (isOneOf(word, {"ALTER", "CREATE"}))
        keywordState = AfterCreate;
    else if (keywordState == AfterCreate)
        checkKind(before, word);
    else if (keywordState == Head && bracketDepth <= 0)
        checkHead(word, ahead);
    else if (keywordState == OtherCreate && beginsBelow(before, word, ahead))
        checkHead(word, ahead);
    previous = word;
}

void MySQLStatement::checkKind(std::string_view before, std::string_view word) {
    // The words of an account have no blanks between them: DEFINER = bob@db-1.example.com
    bool isAccount = previous == "=" || word[0] == '@' || static_cast<unsigned char>(before.back()) > ' ';
    if (isOneOf(word, {"EVENT", "FUNCTION", "PROCEDURE", "TRIGGER"}))
        keywordState = Head;
    else if (!isOneOf(word, {"AGGREGATE", "DEFINER", "OR", "REPLACE"}) && !isAccount)
        keywordState = OtherCreate;
}

void MySQLStatement::checkHead(std::string_view word, std::string_view ahead) {
    if (isOneOf(previous, {"EVENT", "FUNCTION", "PROCEDURE", "TRIGGER"}))
        return; // IF NOT EXISTS
    for (std::string_view start : {"BEGIN", "CASE", "FOR", "IF", "LOOP", "REPEAT", "WHILE"})
        if (startsBlock(word, start, ahead)) {
            keywordState = Body;
            bodyStart = start;
            openBlocks = start != "IF"; // which opens with its THEN
        }
    if (isOneOf(word, {"CALL", "DELETE", "DROP", "INSERT", "REPLACE", "RETURN", "SELECT", "SET", "UPDATE", "WITH"}) &&
        !isOneOf(previous, {"AFTER", "BEFORE", "CHARACTER", "RETURNS"}))
        keywordState = Other; // The body is a plain statement.
}

void MySQLStatement::checkBody(std::string_view before, std::string_view word, std::string_view ahead) {
    bool startsStatement =
        openCases == 0 && isOneOf(previous, {";", ":", "BEGIN", "DO", "ELSE", "LOOP", "REPEAT", "THEN"});
    if (isWord(word, "END")) {
        if (openCases > 0)
            openCases -= !isOneOf(previous, {"CASE", "ELSE", "THEN", "WHEN"}); // There it is a column.
        else if (openBlocks > 0 && endsBlock(before, ahead) && --openBlocks == 0)
            keywordState = Other;
    } else if ((startsStatement || inHandler || beginsBelow(before, word, ahead)) &&
               startsBlock(word, bodyStart, ahead)) {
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
        return isWord(kind, bodyStart) && (bodyStart != "FOR" || previous == ";"); // ORDER BY end FOR UPDATE
    if (isOneOf(kind, {"CASE", "FOR", "IF", "LOOP", "REPEAT", "WHILE"}))
        return false;
    // Elsewhere it is a name, unless the last statement of the block is still being typed.
    bool isAlone = endsAtLineStart(before) && ahead.substr(0, 1) == ";";
    return isOneOf(previous, {";", "BEGIN"}) || (isAlone && previous != ",");
}

bool MySQLStatement::holdsDelimiter() {
    previous = ";";
    openCases = 0;
    inHandler = false;
    return keywordState == Body && openBlocks > 0;
}
