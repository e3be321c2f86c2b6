#include "frame/queries/Caret.h"

#include <algorithm>

#include "frame/model/Ascii.h"
#include "frame/model/CompoundStmt.h"
#include "frame/model/SelectStmt.h"
#include "frame/text/ScriptText.h"

static constexpr size_t NoWord = static_cast<size_t>(-1);

static const char *after(std::string_view token) {
    return token.data() + token.size();
}

/** The number of words that begin before `place`, blanks and comments included. */
static size_t countBefore(const TokenList &tokens, const char *place) {
    size_t low = 0;
    size_t high = tokens.size();
    while (low < high) {
        size_t middle = low + (high - low) / 2;
        if (tokens.at(middle).data() < place)
            low = middle + 1;
        else
            high = middle;
    }
    return low;
}

/** The nearest word before `index` that is no blank or comment. */
static size_t wordBefore(const TokenList &tokens, size_t index) {
    while (index > 0) {
        if (!tokens.isHidden(--index))
            return index;
    }
    return NoWord;
}

static size_t wordFrom(const TokenList &tokens, size_t index) {
    while (index < tokens.size() && tokens.isHidden(index))
        ++index;
    return index < tokens.size() ? index : NoWord;
}

/** True for names and keywords, quoted names and strings; false for signs. */
static bool isName(std::string_view token) {
    static constexpr std::string_view Signs = "!%&()*+,-./:;<=>?[]^{|}~\"'`\\";
    bool quoted = token.size() > 1 && std::string_view("\"'`[").find(token.front()) != std::string_view::npos;
    return quoted || (!token.empty() && Signs.find(token.front()) == std::string_view::npos);
}

static bool isBlank(std::string_view token) {
    return token.find_first_not_of(" \t\r\n\f\v") == std::string_view::npos;
}

static bool isSeparator(std::string_view token) {
    return isBlank(token) || (token.size() == 1 && token.find_first_of(".,+-/()[]\"'`") == 0);
}

/** Where the parenthesis opens that the one at `index` closes; null when it was never opened. */
static const char *findOpening(const TokenList &tokens, size_t index) {
    size_t open = 1;
    while (index > 0 && open > 0) {
        std::string_view token = tokens.at(--index);
        open += token == ")";
        open -= token == "(";
    }
    return open == 0 ? tokens.at(index).data() : nullptr;
}

static Anchor anchorAt(const TokenList &tokens, size_t index) {
    std::string_view word = tokens.at(index);
    return {word, word == ")" ? findOpening(tokens, index) : nullptr};
}

static const CodeScope *scopeAt(const Anchor &anchor, const CodeScope &statement) {
    return anchor.isIn(statement.start, statement.end) ? statement.findInnermostScope(anchor) : nullptr;
}

/** True for the words with which a block goes on after one of its statements. */
static bool continuesBlock(std::string_view word) {
    static constexpr std::string_view Words[] = {"DO",        "ELSE", "ELSEIF", "ELSIF", "END",
                                                 "EXCEPTION", "LOOP", "THEN",   "UNTIL", "WHEN"};
    return std::any_of(std::begin(Words), std::end(Words), [&](auto known) { return equalsIgnoreCase(word, known); });
}

/** True when the word at `index` is the first of a query or of a statement, be it one that is passed over. */
static bool beginsStatement(const TokenList &tokens, size_t index, size_t before, const CodeScope &statement) {
    std::string_view word = tokens.at(index);
    if (word.data() == statement.start || tokens.at(before) == ";")
        return true;
    if (!isName(word))
        return false;
    const CodeScope *scope = scopeAt({word}, statement);
    if (scope != nullptr && as<CompoundStmt>(scope) == nullptr)
        return scope->start == word.data() && as<ExprInfo>(scope) == nullptr;
    // No query holds the word: SELECT a FROM t |PRINT 1
    return after(tokens.at(before)) < word.data() && !continuesBlock(word);
}

/** The index of the anchor at `place`. */
static size_t findAnchor(const TokenList &tokens, const char *place, const CodeScope &statement) {
    size_t next = countBefore(tokens, place);
    size_t last = wordBefore(tokens, next);
    if (last == NoWord)
        return wordFrom(tokens, next);
    bool isOnWord = next < tokens.size() && tokens.at(next).data() == place && !tokens.isHidden(next);
    return isOnWord && beginsStatement(tokens, next, last, statement) ? next : last;
}

/** Searches back from the period of a qualified name in a FROM clause for what tells the meaning of its qualifier. */
static Caret::Qualifier classifyQualifier(const TokenList &tokens, size_t period) {
    using Qualifier = Caret::Qualifier;
    size_t depth = 0;
    for (size_t index = period, before = 0; (before = wordBefore(tokens, index)) != NoWord; index = before) {
        std::string_view word = tokens.at(before);
        if (depth == 0 && tokens.beginsTable(index))
            return equalsIgnoreCase(word, "APPLY") ? Qualifier::ElementOrSchema : Qualifier::Schema;
        // A FROM that the parser has skipped: f(CURSOR(SELECT * FROM shop.|    f(TRIM(a FROM c.|
        if (depth == 0 && isOneOf(word, {"FROM", "JOIN"}))
            return Qualifier::ElementOrSchema;
        // f(c.|    START WITH c.|    PARTITION BY c.|    AS OF c.|
        if (depth == 0 && (word == "(" || isOneOf(word, {"WITH", "BY", "OF"})))
            return Qualifier::Element;
        depth += word == ")";
        depth -= word == "(";
    }
    return Qualifier::Schema;
}

Caret findCaret(const TokenList *tokens, const char *place, const CodeScope &statement) {
    Caret caret;
    size_t anchor = tokens != nullptr ? findAnchor(*tokens, place, statement) : NoWord;
    if (anchor == NoWord)
        return caret;
    caret.anchor = anchorAt(*tokens, anchor);
    caret.scope = scopeAt(caret.anchor, statement);
    std::string_view word = caret.anchor.word;
    caret.isTyping = isName(word) && word.data() < place && place <= after(word);
    size_t next = wordFrom(*tokens, anchor + 1);
    caret.isBeforeName = next != NoWord && tokens->at(next).data() == place && isName(tokens->at(next));
    size_t period = caret.isTyping ? wordBefore(*tokens, anchor) : anchor;
    auto select = as<SelectStmt>(caret.scope);
    bool isInFrom = select != nullptr && caret.anchor.isIn(select->fromStart, select->fromEnd);
    if (isInFrom && period != NoWord && tokens->at(period) == ".")
        caret.qualifier = classifyQualifier(*tokens, period);
    return caret;
}

bool isInNeighbour(const TokenList *tokens, const char *place, const CodeScope &statement) {
    size_t index = tokens != nullptr ? findAnchor(*tokens, place, statement) : NoWord;
    // Signs alone begin no statement: END; |
    while (index != NoWord && !isName(tokens->at(index)))
        index = wordBefore(*tokens, index);
    return index != NoWord && !Anchor{tokens->at(index)}.isIn(statement.start, statement.end);
}

/** Like `wordBefore`, but it stops at the first period of SQL Server's `db..t`, which the parser does not see. */
static size_t beforeComments(const TokenList &tokens, size_t index) {
    return index > 0 && tokens.at(index - 1) == "." ? index - 1 : wordBefore(tokens, index);
}

/** True for a line comment without its line break: a caret at its end is still inside it. */
static bool isOpenLineComment(const TokenList &tokens, size_t index) {
    std::string_view token = tokens.at(index);
    return tokens.isHidden(index) && token.substr(0, 2) != "/*" && token.back() != '\n' && token.back() != '\r';
}

std::string_view findWord(const TokenList *tokens, std::string_view text, const char *place, bool &afterPeriod) {
    afterPeriod = false;
    if (tokens == nullptr)
        return {};
    // Blanks need not be tokens: a gap between two tokens counts as one of blanks.
    size_t current = countBefore(*tokens, place);
    if (current > 0 && place < after(tokens->at(current - 1)))
        --current;
    bool isOnToken = current < tokens->size() && tokens->at(current).data() <= place;
    const std::string_view token = isOnToken ? tokens->at(current) : std::string_view();
    if (current == 0)
        return token.data() == text.data() || isSeparator(token) ? std::string_view() : token;

    const bool isAtEnd = after(text) <= place;
    if (isAtEnd && place == after(tokens->at(current - 1)) && isOpenLineComment(*tokens, current - 1))
        return tokens->at(current - 1);
    // Comments before the caret count as blanks.
    size_t index = beforeComments(*tokens, current);
    const std::string_view previous = index != NoWord ? tokens->at(index) : std::string_view();
    bool isAfterBlanks = isOnToken ? after(previous) < token.data() : after(previous) < place && isAtEnd;
    afterPeriod = previous == "." && !isAfterBlanks;
    // A semicolon at the caret is not what is being typed: FROM ord|;
    if (!isSeparator(token) && token != ";" && !(afterPeriod && place == token.data()))
        return token;
    while (index != NoWord && index > 0 && isSeparator(tokens->at(index)))
        index = wordBefore(*tokens, index);
    std::string_view word = index != NoWord ? tokens->at(index) : std::string_view();
    return isBlank(word) || word == "*" ? std::string_view() : word;
}
