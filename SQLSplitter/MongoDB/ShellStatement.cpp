#include "SQLSplitter/MongoDB/ShellStatement.h"

#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, SlashComments | BlockComments);
}

void ShellStatement::checkKeyword(std::string_view word) {
    if (depth == 0 && isOneOf(word, {"DO", "WHILE"}))
        expectsWhile = isWord(word, "DO");
}

bool ShellStatement::endsWithBrace(std::string_view ahead) {
    close();
    std::string_view next = afterComments(ahead);
    if (depth > 0 || continuesWith(next))
        return false;
    if (next.empty() || isWordCharacter(next[0]))
        return true;
    // A semicolon after the brace ends an empty statement, unless `else` etc. follows: if (a) b = {}; else b = 1;
    if (next[0] == ';')
        return endsBeforeSemicolon(next.substr(1));
    // A quote, `{` or backslash always starts a new statement. `(`, `[`, `+` and `-` do so only on a new line; on the
    // same line they continue the expression: var a = function () { return 1; }();
    std::string_view between = ahead.substr(0, ahead.size() - next.size());
    bool startsLine = !fromLineBreak(between).empty();
    return std::string_view(startsLine ? "\"'{\\([+-" : "\"'{\\").find(next[0]) != std::string_view::npos;
}

bool ShellStatement::endsBeforeSemicolon(std::string_view ahead) const {
    return depth == 0 && !continuesWith(afterComments(ahead));
}

bool ShellStatement::continuesWith(std::string_view next) const {
    std::string_view word = firstWord(next);
    return isOneOf(word, {"CATCH", "ELSE", "FINALLY"}) || (expectsWhile && isWord(word, "WHILE"));
}
