#include "frame/text/ArgumentSemicolons.h"

#include "frame/text/ScriptText.h"

static std::string_view afterComments(std::string_view text) {
    return afterComments(text, DashComments | NestedComments);
}

bool ArgumentSemicolons::isBetweenStrings(std::string_view ahead) const {
    bool followsString = afterComments(afterString).size() == ahead.size() + 1;
    std::string_view next = afterComments(ahead);
    return followsString && (next.substr(0, 1) == "'" || isWord(next.substr(0, 2), "N'"));
}

bool ArgumentSemicolons::checkSemicolon(std::string_view ahead) {
    bool separatesArguments = inParentheses() && isBetweenStrings(ahead);
    afterString = {};
    if (!separatesArguments)
        openParentheses = 0;
    return separatesArguments;
}
