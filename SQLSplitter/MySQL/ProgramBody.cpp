#include "SQLSplitter/MySQL/ProgramBody.h"

#include "SQLSplitter/ScriptText.h"

const ProgramBody::Opening ProgramBody::Openings[] = {
    {"BEGIN", "BEGIN", Begin},   {"LOOP", "LOOP", Loop},    {"REPEAT", "REPEAT", Repeat},
    {"WHILE", "DO", While},      {"IF", "THEN", If},        {"CASE", "THEN", Case},
    {"ELSEIF", "THEN", NoBlock}, {"WHEN", "THEN", NoBlock}, {"ELSE", "ELSE", NoBlock}};

bool startsPlainStatement(std::string_view word) {
    return isOneOf(word, {"SELECT", "WITH", "INSERT", "UPDATE", "DELETE", "REPLACE", "SET", "CALL", "DO", "RETURN",
                          "CREATE", "ALTER", "DROP"});
}

/** Whether a name or a value comes behind the word, even if it reads END. */
static bool isBeforeName(std::string_view word) {
    return isOneOf(word, {"AND",  "AS",     "BETWEEN", "BY",     "CASE",   "CLOSE", "DEFAULT", "DISTINCT", "DIV",
                          "ELSE", "ELSEIF", "FROM",    "HAVING", "IF",     "INTO",  "JOIN",    "LIKE",     "LIMIT",
                          "MOD",  "NOT",    "OFFSET",  "ON",     "OPEN",   "OR",    "REGEXP",  "RETURN",   "SELECT",
                          "SET",  "TABLE",  "THEN",    "UNTIL",  "UPDATE", "WHEN",  "WHERE",   "WHILE",    "XOR"});
}

/** How far the next word is indented; -1 when it is not the first one of its line. */
static ptrdiff_t indentationBehind(std::string_view before) {
    if (!endsAtLineStart(before))
        return -1;
    return static_cast<ptrdiff_t>(before.size() - (before.find_last_not_of(" \t\f") + 1));
}

bool ProgramBody::opensBlock(std::string_view word) {
    for (const Opening &candidate : Openings) {
        if (!isWord(word, candidate.word))
            continue;
        opening = &candidate;
        place = InStatement;
        inHandlerHead = false;
        if (candidate.statementsBehind == candidate.word)
            startStatement();
        return true;
    }
    return false;
}

void ProgramBody::startStatement() {
    if (opening != nullptr && opening->block != NoBlock) {
        blocks.push_back(opening->block);
        ++open[opening->block];
    }
    place = AtStart;
    opening = nullptr;
    inHandlerHead = false;
    cases = 0;
}

void ProgramBody::takeWord(std::string_view word, std::string_view before) {
    switch (place) {
    case AtStart:
        indentation = indentationBehind(before);
        if (isWord(word, "END"))
            place = BehindEnd;
        else if (!opensBlock(word))
            place = BehindFirstWord;
        break;
    case BehindFirstWord:
    case InStatement:
        place = InStatement;
        takeInnerWord(word, before);
        break;
    case BehindEnd:
    case BehindInnerEnd:
    case BehindEndName:
        takeWordBehindEnd(word, before);
        break;
    }
    last = word;
}

void ProgramBody::takeInnerWord(std::string_view word, std::string_view before) {
    if (inHandlerHead && opensBlock(word))
        return;
    if (isWord(word, "END")) {
        takeInnerEnd(before);
    } else if (isWord(word, "CASE")) {
        ++cases;
    } else if (opening != nullptr && cases == 0 && isWord(word, opening->statementsBehind)) {
        startStatement();
    } else if (isOneOf(word, {"CONTINUE", "EXIT", "UNDO"})) {
        inHandlerHead = true;
    } else if (inHandlerHead && startsPlainStatement(word)) {
        inHandlerHead = false;
    }
}

void ProgramBody::takeInnerEnd(std::string_view before) {
    bool isName = isBeforeName(last);
    if (cases > 0) {
        cases -= !isName;
        return;
    }
    ptrdiff_t ofEnd = indentationBehind(before);
    bool isOutside = ofEnd >= 0 && ofEnd < indentation;
    place = isOutside || !isName ? BehindInnerEnd : BehindEndName;
}

void ProgramBody::takeWordBehindEnd(std::string_view word, std::string_view before) {
    for (const Opening &ended : Openings)
        if (ended.block != Begin && ended.block != NoBlock && isWord(word, ended.word))
            return closeUpTo(ended.block);
    if (place == BehindEnd)
        return closeUpTo(Begin);
    place = InStatement;
    takeInnerWord(word, before);
}

void ProgramBody::takeSymbol(char symbol) {
    if (symbol == ':' && place == BehindFirstWord)
        place = AtStart;
    else if (place == BehindInnerEnd || place == BehindEndName)
        place = InStatement;
    bool endsValue = std::string_view(")'\"`").find(symbol) != std::string_view::npos;
    last = endsValue ? "" : "AND";
}

void ProgramBody::closeUpTo(Block block) {
    place = InStatement;
    if (block != Begin && open[block] == 0)
        return;
    for (bool closed = false; !closed && !blocks.empty(); blocks.pop_back()) {
        closed = blocks.back() == block;
        --open[blocks.back()];
    }
}

bool ProgramBody::holdsSemicolon() {
    if (place == BehindEnd || place == BehindInnerEnd)
        closeUpTo(Begin);
    opening = nullptr;
    startStatement();
    return !blocks.empty();
}
