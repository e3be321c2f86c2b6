#include "SQLSplitter/MySQL/ZerudSplitterMySQL.h"

#include <algorithm>

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/MySQL/MySQLCutter.h"

static constexpr std::string_view Command = "DELIMITER";

void ZerudSplitterMySQL::addDelimiter(const char *text, uint64_t position) {
    if (text != nullptr && *text != '\0')
        delimiters.emplace_back(text, position);
}

const char *ZerudSplitterMySQL::currentDelimiter() const {
    return delimiters.back().text.c_str();
}

void ZerudSplitterMySQL::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    while (delimiters.back().position > offset)
        delimiters.pop_back();
    delimiter().rewind();
    cut<MySQLCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

size_t ZerudSplitterMySQL::firstAffected(const char *text, uint64_t position) const {
    // Whether a line is a command depends on all of it, and until it is one it may hold many statements: DELIMITER ;;;x
    const std::string_view unchanged(text, position);
    auto lineBreak = std::find_if(unchanged.rbegin(), unchanged.rend(), [](char c) { return c == '\n' || c == '\r'; });
    size_t wordStart = unchanged.find_first_not_of(BlanksOfLine, static_cast<size_t>(unchanged.rend() - lineBreak));
    std::string_view word = unchanged.substr(std::min(wordStart, unchanged.size()), Command.size());
    bool mayBeCommand = isWord(word, Command.substr(0, word.size()));
    return ZerudSplitter::firstAffected(text, mayBeCommand ? std::min<uint64_t>(wordStart, position) : position);
}

/** The word or quoted text that the rest of a DELIMITER line sets as delimiter. */
static std::string_view delimiterOf(std::string_view line) {
    line.remove_prefix(std::min(line.find_first_not_of(BlanksOfLine), line.size()));
    bool quoted = !line.empty() && (line[0] == '\'' || line[0] == '"' || line[0] == '`');
    return quoted ? line.substr(1, line.find(line[0], 1) - 1) : line.substr(0, line.find_first_of(BlanksOfLine));
}

/**
 * Whether a line that starts with DELIMITER is a command inside a statement too, which then lacks its delimiter. It may
 * as well be a line of the statement, with a column of that name: `delimiter CHAR(1),` or `delimiter = ';'`.
 */
static bool interruptsStatement(std::string_view line) {
    size_t first = line.find_first_not_of(BlanksOfLine);
    size_t after = std::min(line.find_first_not_of("$;/|\\#%&@!^~*", first), line.size());
    return first > 0 && first < after && afterComments(line.substr(after), DashComments | HashComments).empty();
}

bool ZerudSplitterMySQL::checkdelimdef(pANTLR3_LEXER lexer) {
    std::string_view line = textFromToken(lexer);
    if (!isWord(line.substr(0, Command.size()), Command))
        return false;
    line.remove_prefix(Command.size());
    bool isLongerWord = !line.empty() && line[0] != '$' && isWordCharacter(line[0]);
    if (isLongerWord || !endsAtLineStart(textBefore(lexer)))
        return false;
    std::string_view afterLine = fromLineBreak(line);
    line.remove_suffix(afterLine.size());
    if (statement.hasBegun() && !interruptsStatement(line))
        return false;

    skipTo(lexer, afterLine.substr(afterLine.substr(0, 2) == "\r\n" ? 2 : !afterLine.empty()));
    addDelimiter(std::string(delimiterOf(line)).c_str(), textBefore(lexer).size() + matched(lexer).size());
    takeIndentation(lexer);
    return true;
}

bool ZerudSplitterMySQL::checkdelim(pANTLR3_LEXER lexer) {
    std::string_view text = textFromToken(lexer);
    if (!delimiter().starts(text) || (delimiter().isSemicolon() && statement.holdsDelimiter()))
        return false;
    skipTo(lexer, text.substr(delimiter().text.size()));
    return true;
}

void ZerudSplitterMySQL::checkKeyword(pANTLR3_LEXER lexer) {
    std::string_view rest = textFromToken(lexer).substr(1);
    while (!rest.empty() && isWordCharacter(rest[0]) && !delimiter().starts(rest))
        rest.remove_prefix(1);
    skipTo(lexer, rest);
    if (delimiter().isSemicolon())
        statement.checkKeyword(textBefore(lexer), matched(lexer), rest);
    else
        statement.checkSign(matched(lexer)); // No block holds another delimiter, so no word has a meaning.
}

void ZerudSplitterMySQL::checkHyphen(pANTLR3_LEXER lexer) {
    if (textAhead(lexer).substr(0, 1) != "-")
        statement.checkSign("-");
}

std::unique_ptr<ZerudSplitter> newMySQLSplitter() {
    return std::make_unique<ZerudSplitterMySQL>();
}
