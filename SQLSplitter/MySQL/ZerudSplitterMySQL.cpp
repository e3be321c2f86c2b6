#include "SQLSplitter/MySQL/ZerudSplitterMySQL.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/MySQL/MySQLCutter.h"

void ZerudSplitterMySQL::addDelimiter(const char *text, uint64_t position) {
    if (text != nullptr && *text != '\0')
        delimiters.push_back({text, position});
}

const char *ZerudSplitterMySQL::currentDelimiter() const {
    return delimiter().data();
}

void ZerudSplitterMySQL::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    while (!delimiters.empty() && delimiters.back().position > offset)
        delimiters.pop_back();
    cut<MySQLCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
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
    size_t behind = std::min(line.find_first_not_of("$;/|\\#%&@!^~*", first), line.size());
    return first > 0 && first < behind && behindComments(line.substr(behind), DashComments | HashComments).empty();
}

bool ZerudSplitterMySQL::takesCommand(pANTLR3_LEXER lexer) {
    constexpr std::string_view Command = "DELIMITER";
    std::string_view word = matched(lexer);
    bool isCommand = isWord(word.substr(0, Command.size()), Command) &&
                     (word.size() == Command.size() || word[Command.size()] == '$');
    if (!isCommand || !endsAtLineStart(textBefore(lexer)))
        return false;
    std::string_view line = textFromToken(lexer).substr(Command.size());
    std::string_view behindLine = fromLineBreak(line);
    line.remove_suffix(behindLine.size());
    if (statement.hasBegun() && !interruptsStatement(line))
        return false;

    skipTo(lexer, behindLine.substr(behindLine.substr(0, 2) == "\r\n" ? 2 : !behindLine.empty()));
    addDelimiter(std::string(delimiterOf(line)).c_str(), textBefore(lexer).size() + matched(lexer).size());
    takeIndentation(lexer);
    return true;
}

bool ZerudSplitterMySQL::takesDelimiter(pANTLR3_LEXER lexer) {
    std::string_view text = textFromToken(lexer);
    if (text[0] != delimiter()[0] || text.substr(0, delimiter().size()) != delimiter() ||
        (delimiter() == ";" && statement.holdsDelimiter()))
        return false;
    skipTo(lexer, text.substr(delimiter().size()));
    return true;
}

void ZerudSplitterMySQL::checkKeyword(pANTLR3_LEXER lexer) {
    if (isWordCharacter(delimiter()[0])) {
        std::string_view text = textFromToken(lexer);
        size_t end = text.substr(0, matched(lexer).size() + delimiter().size() - 1).find(delimiter(), 1);
        if (end != std::string_view::npos)
            skipTo(lexer, text.substr(end));
    }
    statement.checkKeyword(textBefore(lexer), matched(lexer), textAhead(lexer));
}

std::unique_ptr<ZerudSplitter> newMySQLSplitter() {
    return std::make_unique<ZerudSplitterMySQL>();
}
