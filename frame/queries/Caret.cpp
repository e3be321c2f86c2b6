#include "frame/queries/Caret.h"

static constexpr size_t NoWord = static_cast<size_t>(-1);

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

Anchor findAnchor(const TokenList *tokens, const char *place) {
    if (tokens == nullptr)
        return {};
    size_t next = countBefore(*tokens, place);
    size_t last = wordBefore(*tokens, next);
    size_t following = wordFrom(*tokens, next);
    bool startsStatement =
        last == NoWord || (tokens->at(last) == ";" && following != NoWord && tokens->at(following).data() == place);
    size_t anchor = startsStatement ? following : last;
    if (anchor == NoWord)
        return {};
    std::string_view word = tokens->at(anchor);
    return {word, word == ")" ? findOpening(*tokens, anchor) : nullptr};
}

std::string_view findWord(const TokenList *tokens, const char *place, bool &afterPeriod) {
    afterPeriod = false;
    size_t last = tokens != nullptr ? wordBefore(*tokens, countBefore(*tokens, place)) : NoWord;
    if (last == NoWord)
        return {};
    std::string_view word = tokens->at(last);
    bool isTyped = isName(word) && place <= word.data() + word.size();
    size_t before = isTyped ? wordBefore(*tokens, last) : last;
    afterPeriod = before != NoWord && tokens->at(before) == ".";
    if (!afterPeriod)
        return isTyped ? word : std::string_view();
    size_t qualifier = wordBefore(*tokens, before);
    bool isQualified = qualifier != NoWord && isName(tokens->at(qualifier));
    return isQualified ? tokens->at(qualifier) : std::string_view();
}
