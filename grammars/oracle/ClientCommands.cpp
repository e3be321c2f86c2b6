#include "grammars/oracle/ClientCommands.h"

#include <algorithm>

#include "frame/text/ScriptText.h"

namespace oracle {

struct Spelling {
    std::string_view shortest, full;
    Command command = Command::Arguments;
};

// clang-format off
static constexpr Spelling Spellings[] = {
    {"@", "@"},               {"A", "APPEND"},          {"ACC", "ACCEPT"},        {"ARCHIVE", "ARCHIVE"},
    {"ARGUMENT", "ARGUMENT"}, {"ATTR", "ATTRIBUTE"},    {"BRE", "BREAK"},         {"BTI", "BTITLE"},
    {"C", "CHANGE"},          {"CL", "CLEAR"},          {"COL", "COLUMN"},        {"COMP", "COMPUTE"},
    {"CONFIG", "CONFIG"},     {"CONN", "CONNECT"},      {"COPY", "COPY"},         {"DEF", "DEFINE"},
    {"DEL", "DEL"},           {"DESC", "DESCRIBE"},     {"DISC", "DISCONNECT"},   {"ED", "EDIT"},
    {"EXIT", "EXIT"},         {"GET", "GET"},           {"HELP", "HELP"},
    {"HIST", "HISTORY"},      {"I", "INPUT"},           {"L", "LIST"},            {"OERR", "OERR"},
    {"PASSW", "PASSWORD"},    {"PING", "PING"},         {"PRI", "PRINT"},         {"QUIT", "QUIT"},
    {"R", "RUN"},             {"RECOVER", "RECOVER"},   {"REPF", "REPFOOTER"},    {"REPH", "REPHEADER"},
    {"SAV", "SAVE"},          {"SET", "SET"},           {"SHO", "SHOW"},          {"SHUTDOWN", "SHUTDOWN"},
    {"SPO", "SPOOL"},         {"STA", "START"},         {"STARTUP", "STARTUP"},   {"STORE", "STORE"},
    {"TIMI", "TIMING"},       {"TTI", "TTITLE"},        {"UNDEF", "UNDEFINE"},    {"VAR", "VARIABLE"},
    {"WHENEVER", "WHENEVER"}, {"XQUERY", "XQUERY"},

    {"EXEC", "EXECUTE", Command::Block},
    {"HO", "HOST", Command::Shell},      {"!", "!", Command::Shell},         {"$", "$", Command::Shell},
    {"PRO", "PROMPT", Command::Message}, {"PAU", "PAUSE", Command::Message}, {"REM", "REMARK", Command::Remark},
};
// clang-format on

Command commandOf(std::string_view word) {
    for (const Spelling &spelling : Spellings) {
        if (word.size() >= spelling.shortest.size() && isWord(word, spelling.full.substr(0, word.size())))
            return spelling.command;
    }
    return Command::None;
}

static bool startsWithStatement(std::string_view text) {
    const std::string_view word = firstWord(afterComments(text, /*comments=*/0));
    return isOneOf(word, {"SELECT", "WITH", "INSERT", "UPDATE", "DELETE", "MERGE", "CREATE", "DECLARE", "BEGIN"});
}

/** True when the hyphen that `text` starts with is the last character of its line. */
static bool continuesLine(std::string_view text) {
    return text[0] == '-' && startsAtLineEnd(text.substr(1));
}

static std::string_view nextLine(std::string_view text) {
    const std::string_view lineBreak = fromLineBreak(text);
    return lineBreak.substr(lineBreak.substr(0, 2) == "\r\n" ? 2 : !lineBreak.empty());
}

static bool startsWithBlock(std::string_view text) {
    return isOneOf(firstWord(afterComments(text, DashComments | BlockComments)), {"DECLARE", "BEGIN"});
}

std::string_view afterCommand(Command command, std::string_view text) {
    if (command == Command::Remark)
        return fromLineBreak(text);
    if (command == Command::Block && startsWithBlock(text))
        return text;
    const bool hasArguments = command == Command::Arguments || command == Command::Block;
    char openQuote = 0;
    while (!text.empty() && text[0] != '\n' && text[0] != '\r') {
        const char c = text[0];
        if (text.substr(0, 2) == "--") { // a comment, a shell option, or a divider: PROMPT -----
            if (hasArguments && openQuote == 0)
                return fromLineBreak(text);
            text.remove_prefix(std::min(text.find_first_not_of('-'), text.size()));
        } else if (continuesLine(text)) {
            text = nextLine(text);
        } else {
            const bool endsShell = command == Command::Shell && c == ';' && startsWithStatement(text.substr(1));
            if (c == ';' && openQuote == 0 && (hasArguments || endsShell))
                break;
            if ((c == '\'' || c == '"') && (openQuote == 0 || openQuote == c))
                openQuote = openQuote == 0 ? c : 0;
            text.remove_prefix(1);
        }
    }
    return text;
}

} // namespace oracle
