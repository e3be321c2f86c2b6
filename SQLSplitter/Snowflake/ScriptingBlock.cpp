#include "SQLSplitter/Snowflake/ScriptingBlock.h"

#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, DashComments | SlashComments | BlockComments);
}

/** Whether a BEGIN with this text after it starts a transaction. */
static bool startsTransaction(std::string_view text) {
    text = afterComments(text);
    std::string_view word = firstWord(text);
    std::string_view sign = afterComments(text.substr(word.size())).substr(0, 1);
    return word.empty() ? sign == ";" : isOneOf(word, {"NAME", "TRANSACTION", "WORK"}) && sign != ":"; // name := 'a'
}

/** Whether an END with this text after it ends a loop or an IF. */
static bool endsBranch(std::string_view text) {
    return isOneOf(firstWord(afterComments(text)), {"FOR", "IF", "LOOP", "REPEAT", "WHILE"});
}

void ScriptingBlock::followWord(std::string_view before, std::string_view word, std::string_view ahead) {
    if (isBlockWord(word) && startsBlockBelow(before, previous, afterComments(ahead)) && !isWord(previous, "AS")) {
        // As if the semicolon were there. After AS none is missing.
        part = part == Block ? Block : Start;
        previous = ";";
    }
    switch (part) {
    case Start:
        part = isOneOf(word, {"ALTER", "CREATE"}) ? Create : followBlock(word, ahead);
        break;
    case Create:
        if (isOneOf(word, {"ALERT", "FUNCTION", "PROCEDURE", "TASK"}))
            part = Head;
        else if (!isOneOf(word, {"AGGREGATE", "ALTER", "OR", "REPLACE", "SECURE", "TEMP", "TEMPORARY"}))
            part = Plain;
        break;
    case Head:
        // EXECUTE AS OWNER stands in the head too.
        if (bracketDepth <= 0 && isOneOf(previous, {"ACTION", "AS", "THEN"}) &&
            !isOneOf(word, {"CALLER", "OWNER", "RESTRICTED", "USER"}))
            part = followBlock(word, ahead);
        break;
    case Block:
        // A procedure that only this block knows
        part = isDeclaring() && isWord(word, "PROCEDURE") ? Head : followBlock(word, ahead);
        break;
    case Plain:
        if (isWord(word, "CREATE")) // below a statement that lacks its semicolon
            part = Create;
        else if (isWord(word, "PROCEDURE")) // WITH p AS PROCEDURE () ...
            part = Head;
        break;
    }
}

ScriptingBlock::Part ScriptingBlock::followBlock(std::string_view word, std::string_view ahead) {
    bool startsStatement =
        part == Head || (openCases == 0 && isOneOf(previous, {";", "BEGIN", "DO", "ELSE", "LOOP", "REPEAT", "THEN"}));
    if (isWord(word, "END")) {
        if (openCases > 0)
            --openCases;
        else if (!blockStack.empty() && startsStatement && !endsBranch(ahead))
            blockStack.pop_back();
    } else if (isWord(word, "CASE")) {
        if (startsStatement)
            blockStack.push_back(Statements);
        else
            ++openCases; // until the next semicolon at most, so the word may also stand after END
    } else if (startsStatement && isWord(word, "DECLARE")) {
        blockStack.push_back(Declarations);
    } else if (startsStatement && isWord(word, "BEGIN")) {
        if (isDeclaring() && part != Head)
            blockStack.back() = Statements;
        else if (!startsTransaction(ahead))
            blockStack.push_back(Statements);
    }
    return blockStack.empty() ? Plain : Block;
}

bool ScriptingBlock::holdsDelimiter() {
    if (blockStack.empty())
        return false;
    part = Block;
    openCases = 0;
    bracketDepth = 0;
    previous = ";";
    return true;
}
