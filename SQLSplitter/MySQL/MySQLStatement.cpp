#include "SQLSplitter/MySQL/MySQLStatement.h"

#include "frame/text/ScriptText.h"

void MySQLStatement::checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
    if (keywordState == Body)
        checkBody(before, word, ahead);
    else if (isOneOf(word, {"ALTER", "CREATE"}))
        keywordState = AfterCreate;
    else if (keywordState == AfterCreate)
        checkKind(word);
    else if (keywordState == Head && bracketDepth <= 0)
        checkHead(word);
    previous = word;
}

void MySQLStatement::checkKind(std::string_view word) {
    if (isOneOf(word, {"EVENT", "FUNCTION", "PROCEDURE", "TRIGGER"}))
        keywordState = Head;
    else if (!isOneOf(word, {"AGGREGATE", "DEFINER", "OR", "REPLACE"}) && previous != "=" && word[0] != '@')
        keywordState = Other; // DEFINER = bob@localhost
}

void MySQLStatement::checkHead(std::string_view word) {
    if (isOneOf(previous, {"EVENT", "FUNCTION", "PROCEDURE", "TRIGGER"}))
        return; // IF NOT EXISTS
    for (std::string_view start : {"BEGIN", "CASE", "IF", "LOOP", "REPEAT", "WHILE"})
        if (isWord(word, start)) {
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
    } else if ((startsStatement || inHandler) && isWord(word, bodyStart)) {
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
    ahead = behindComments(ahead, SpacedDashComments | HashComments | BlockComments);
    std::string_view kind = firstWord(ahead);
    if (!isWord(bodyStart, "BEGIN"))
        return isWord(kind, bodyStart);
    if (isOneOf(kind, {"CASE", "IF", "LOOP", "REPEAT", "WHILE"}))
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
