#include "SQLSplitter/MSSQL/ZerudSplitterMSSQL.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/MSSQL/MSSQLCutter.h"

/**
 * Whether the word is a GO alone on its line, where a count and comments may follow it. The current token then has the
 * line up to the comments, which belong to the next statement.
 */
static bool takesGoLine(pANTLR3_LEXER lexer) {
    if (!isWord(matched(lexer), "GO") || !endsAtLineStart(textBefore(lexer)))
        return false;
    std::string_view ahead = textAhead(lexer);
    std::string_view rest = ahead.substr(std::min(ahead.find_first_not_of(" \t\f0123456789"), ahead.size()));
    std::string_view restOfLine = rest.substr(0, rest.size() - fromLineBreak(rest).size());
    if (!behindComments(restOfLine, DashComments | NestedComments).empty())
        return false;
    takeIndentation(lexer);
    skipTo(lexer, rest);
    return true;
}

bool ZerudSplitterMSSQL::endsAtWord(pANTLR3_LEXER lexer) {
    if (takesGoLine(lexer))
        return true;
    statement.checkKeyword(textBefore(lexer), matched(lexer), textAhead(lexer));
    return false;
}

void ZerudSplitterMSSQL::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    cut<MSSQLCutterNew>(text, length, offset,
                        {{DELIMITER, StatementEnd::BeforeToken}, {LAST_SEMICOLON, StatementEnd::WithToken}});
}

std::unique_ptr<ZerudSplitter> newMSSQLSplitter() {
    return std::make_unique<ZerudSplitterMSSQL>();
}
