#include "SQLSplitter/MongoDB/ShellStatement.h"

#include "SQLSplitter/ScriptText.h"

static std::string_view behindComments(std::string_view text) {
    return behindComments(text, SlashComments | BlockComments);
}

/** Whether the body of a function comes next: `f = x => {` */
static bool endsWithArrow(std::string_view text) {
    size_t last = text.find_last_not_of(" \t\f\r\n");
    return last != std::string_view::npos && last > 0 && text.substr(last - 1, 2) == "=>";
}

void ShellStatement::follow(std::string_view token) {
    if (isWord(token, "DO"))
        expectsWhile = true;
    else if (isWord(token, "WHILE"))
        expectsWhile = false;

    if (isOneOf(token, {"ASYNC", "CATCH", "CLASS", "FOR", "FUNCTION", "IF", "SWITCH", "WHILE", "WITH"}))
        place = Head;
    else if (!isOneOf(token, {"DO", "ELSE", "FINALLY", "TRY"}))
        place = Value;
}

void ShellStatement::open() {
    if (openBrackets++ == 0 && place == Start)
        place = Value;
}

void ShellStatement::close() {
    openBrackets -= openBrackets > 0;
    if (openBrackets == 0 && place == Head)
        place = Start;
}

void ShellStatement::openBrace(std::string_view before) {
    if (openBrackets++ == 0)
        inBody = place != Value || endsWithArrow(before);
}

bool ShellStatement::endsWithBrace(std::string_view ahead) {
    openBrackets -= openBrackets > 0;
    if (openBrackets > 0)
        return false;
    std::string_view next = behindComments(ahead);
    if (goesOnWith(next))
        return false;
    // What may start a statement. Behind a value some signs go on with it. A semicolon ends the statement by itself.
    std::string_view signs = inBody ? "\"'{([!+-~/`" : "\"'{";
    return next.empty() || isWordCharacter(next[0]) || signs.find(next[0]) != std::string_view::npos;
}

bool ShellStatement::endsBeforeSemicolon(std::string_view ahead) {
    return openBrackets == 0 && !goesOnWith(behindComments(ahead));
}

bool ShellStatement::goesOnWith(std::string_view next) {
    bool found = expectsWhile && startsWithWord(next, "WHILE");
    for (std::string_view word : {"CATCH", "ELSE", "FINALLY", "IN", "INSTANCEOF"})
        found |= startsWithWord(next, word);
    if (found)
        place = Start;
    return found;
}
