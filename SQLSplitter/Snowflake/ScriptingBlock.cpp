#include "SQLSplitter/Snowflake/ScriptingBlock.h"

#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, DashComments | SlashComments | BlockComments);
}

/** Whether the BEGIN before `text` starts a transaction rather than a block. */
static bool startsTransaction(std::string_view text) {
    text = afterComments(text);
    std::string_view word = firstWord(text);
    std::string_view punctuation = afterComments(text.substr(word.size())).substr(0, 1);
    if (word.empty())
        return punctuation == ";";
    bool isAssignment = punctuation == ":"; // BEGIN name := 'a'
    return isOneOf(word, {"NAME", "TRANSACTION", "WORK"}) && !isAssignment;
}

/** Whether the END before `text` closes a loop or an IF. */
static bool endsLoopOrIf(std::string_view text) {
    return isOneOf(firstWord(afterComments(text)), {"FOR", "IF", "LOOP", "REPEAT", "WHILE"});
}

void ScriptingBlock::trackWord(std::string_view before, std::string_view word, std::string_view ahead) {
    if (isBlockWord(word) && startsBlockOnNewLine(before, previous, afterComments(ahead)) && !isWord(previous, "AS")) {
        // Continue as if the missing semicolon were there. After AS, the block is a body and no semicolon is missing.
        part = part == Block ? Block : Start;
        previous = ";";
    }
    switch (part) {
    case Start:
        part = isOneOf(word, {"ALTER", "CREATE"}) ? Create : trackBlock(word, ahead);
        break;
    case Create:
        if (isOneOf(word, {"ALERT", "FUNCTION", "PROCEDURE", "TASK"}))
            part = Header;
        else if (!isOneOf(word, {"AGGREGATE", "ALTER", "OR", "REPLACE", "SECURE", "TEMP", "TEMPORARY"}))
            part = Plain;
        break;
    case Header:
        if (startsBody(word))
            part = trackBlock(word, ahead);
        break;
    case Block:
        // The declarations of a block may define a nested procedure.
        part = isDeclaring() && isWord(word, "PROCEDURE") ? Header : trackBlock(word, ahead);
        break;
    case Plain:
        if (isWord(word, "CREATE")) // after a statement whose semicolon is missing
            part = Create;
        else if (isWord(word, "PROCEDURE")) // WITH p AS PROCEDURE () ...
            part = Header;
        break;
    }
}

/** Whether the word is the first one after the header. EXECUTE AS OWNER is still part of the header. */
bool ScriptingBlock::startsBody(std::string_view word) const {
    return bracketDepth <= 0 && isOneOf(previous, {"ACTION", "AS", "THEN"}) &&
           !isOneOf(word, {"CALLER", "OWNER", "RESTRICTED", "USER"});
}

ScriptingBlock::Part ScriptingBlock::trackBlock(std::string_view word, std::string_view ahead) {
    bool startsStatement =
        part == Header || (openCases == 0 && isOneOf(previous, {";", "BEGIN", "DO", "ELSE", "LOOP", "REPEAT", "THEN"}));
    if (isWord(word, "END")) {
        if (openCases > 0)
            --openCases;
        else if (!blockStack.empty() && startsStatement && !endsLoopOrIf(ahead))
            blockStack.pop_back();
    } else if (isWord(word, "CASE")) {
        if (startsStatement)
            blockStack.push_back(Statements);
        else
            ++openCases; // This also counts the CASE of END CASE, but the next semicolon resets the count.
    } else if (startsStatement && isWord(word, "DECLARE")) {
        blockStack.push_back(Declarations);
    } else if (startsStatement && isWord(word, "BEGIN")) {
        if (isDeclaring() && part != Header)
            blockStack.back() = Statements;
        else if (!startsTransaction(ahead))
            blockStack.push_back(Statements);
    }
    return blockStack.empty() ? Plain : Block;
}

bool ScriptingBlock::continuesAfterDelimiter() {
    if (blockStack.empty())
        return false;
    part = Block;
    openCases = 0;
    bracketDepth = 0;
    previous = ";";
    return true;
}
