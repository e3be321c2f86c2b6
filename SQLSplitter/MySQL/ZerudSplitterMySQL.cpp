#include "SQLSplitter/MySQL/ZerudSplitterMySQL.h"

#include "SQLSplitter/DialectSplitters.h"

// Generated, with the names of its tokens as macros: it comes last.
#include "SQLSplitter/MySQL/MySQLCutter.h"

static constexpr std::string_view BlanksOfLine = " \t\f";

void ZerudSplitterMySQL::addDelimiter(const char *text, uint64_t position) {
    if (text != nullptr && *text != '\0')
        delimiters.push_back({text, position});
}

const char *ZerudSplitterMySQL::currentDelimiter() const {
    return delimiters.empty() ? ";" : delimiters.back().text.c_str();
}

void ZerudSplitterMySQL::cutStatements(const char *text, uint64_t length, uint64_t offset) {
    while (!delimiters.empty() && delimiters.back().position > offset)
        delimiters.pop_back();
    cut<MySQLCutterNew>(text, length, offset, {{DELIMITER, StatementEnd::BeforeToken}});
}

/** Much of a script may look like the start of a delimiter, so a long one would cost time everywhere. */
static constexpr size_t LongestDelimiter = 100;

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
    if (!isWord(matched(lexer), "DELIMITER") || (statement.hasBegun() && !endsAtLineStart(textBefore(lexer))))
        return false;
    std::string_view line = textAhead(lexer);
    std::string_view behindLine = fromLineBreak(line);
    line.remove_suffix(behindLine.size());
    if (statement.hasBegun() && !interruptsStatement(line))
        return false;

    skipTo(lexer, behindLine.substr(behindLine.substr(0, 2) == "\r\n" ? 2 : !behindLine.empty()));
    addDelimiter(std::string(delimiterOf(line).substr(0, LongestDelimiter)).c_str(),
                 textBefore(lexer).size() + matched(lexer).size());
    takeIndentation(lexer);
    return true;
}

bool ZerudSplitterMySQL::takesDelimiter(pANTLR3_LEXER lexer) {
    std::string_view token = matched(lexer);
    std::string_view delimiter = currentDelimiter();
    if (token[0] != delimiter[0])
        return false;
    // DELIMITER go: not in gold.
    bool isLongerWord = token.size() > delimiter.size() && token[0] != '.' && token[0] != '@';
    std::string_view text(token.data(), token.size() + textAhead(lexer).size());
    if (isLongerWord || text.substr(0, delimiter.size()) != delimiter || statement.holdsDelimiter(delimiter))
        return false;
    skipTo(lexer, text.substr(delimiter.size()));
    return true;
}

void ZerudSplitterMySQL::takeWord(pANTLR3_LEXER lexer) {
    std::string_view before = textBefore(lexer), ahead = textAhead(lexer);
    // A name such as a$end is one word.
    bool isPart = (!before.empty() && before.back() == '$') || (!ahead.empty() && ahead[0] == '$');
    statement.takeWord(isPart ? "$" : matched(lexer), before);
}

/** Two hyphens start a comment only before a blank: `a--1` adds to a. */
static bool startsComment(char symbol, std::string_view ahead) {
    if (symbol != '-' || ahead.empty() || ahead[0] != '-')
        return symbol == '#';
    return ahead.size() == 1 || static_cast<unsigned char>(ahead[1]) <= ' ';
}

void ZerudSplitterMySQL::takeSymbol(pANTLR3_LEXER lexer) {
    char symbol = matched(lexer)[0];
    std::string_view ahead = textAhead(lexer);
    if (startsComment(symbol, ahead)) {
        skipLine(lexer);
    } else if (statement.inVersionComment && symbol == '*' && ahead.substr(0, 1) == "/") {
        statement.inVersionComment = false;
        skipTo(lexer, ahead.substr(1));
    } else {
        statement.takeSymbol(symbol);
    }
}

std::unique_ptr<ZerudSplitter> newMySQLSplitter() {
    return std::make_unique<ZerudSplitterMySQL>();
}
