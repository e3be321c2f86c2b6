#include "grammars/common/Parentheses.h"

#include "frame/text/ScriptText.h"

/** Gives the number of closing parentheses that each statement misses, the last statement first. */
static std::vector<int> markFromBehind(WordStream &words, const Company &company) {
    std::vector<int> missing(1, 0);
    for (Word *word = words.end(); word-- != words.begin();) {
        if (word->is(SEMICOLON) || word->is(END_OF_BATCH)) {
            word->mark(EndsStatement);
            missing.push_back(0);
        } else if (word->is(RPAREN)) {
            --missing.back();
        } else if (word->is(LPAREN)) {
            ++missing.back();
            if (company.leadsToQuery(word->next()))
                word->mark(LeadsToQuery);
        }
    }
    return missing;
}

/** An opening parenthesis whose closing one is not reached yet. */
struct Opening {
    Word *word;
    bool
        holdsClause; ///< it is that of a call, and a clause of a query began behind it: the call must have ended before
};

/** True when no clause can stand in the parentheses, unlike in those of a query and of TRIM(LEADING 'x' FROM a). */
static bool opensCall(const Word &open) {
    return !open.has(LeadsToQuery) &&
           !isOneOf(open.previous().text(), {"EXTRACT", "FILTER", "MID", "OVERLAY", "SUBSTR", "SUBSTRING", "TRIM"});
}

static void findPairs(WordStream &words, const Company &company, std::vector<int> missing) {
    static constexpr TokenSet QueryClauses = {KEY_FROM, KEY_WHERE, KEY_GROUP, KEY_HAVING, KEY_LIMIT, KEY_UNION};
    std::vector<Opening> openings;
    for (Word &word : words) {
        if (word.has(EndsStatement)) {
            openings.clear();
            missing.pop_back();
        } else if (word.is(LPAREN)) {
            openings.push_back({&word, false});
        } else if (openings.empty()) {
            continue;
        } else if (word.is(RPAREN)) {
            for (; missing.back() > 0 && openings.back().holdsClause && openings.size() > 1; --missing.back())
                openings.pop_back();
            openings.back().word->pairWith(word);
            openings.pop_back();
        } else if (missing.back() != 0 && company.namesMember(word)) {
            openings.clear();
        } else if (missing.back() > 0 && word.isIn(QueryClauses)) {
            openings.back().holdsClause = opensCall(*openings.back().word);
        }
    }
}

void pairParentheses(WordStream &words, const Company &company) {
    findPairs(words, company, markFromBehind(words, company));
    size_t depth = 0;
    for (Word &word : words) {
        depth -= word.closesPair();
        if (depth > 0)
            word.mark(InParentheses);
        depth += word.opensPair();
    }
}

/** `((SELECT 1) UNION SELECT 2)` and `((SELECT 1))` hold a query; `((SELECT 1) / 2)` and `((SELECT 1) d, t)` more. */
static bool holdsOnlyQuery(const Word &open, const Company &company) {
    const Word &inner = open.next();
    if (!inner.is(LPAREN))
        return true;
    if (!inner.has(OpensQuery) || !inner.opensPair())
        return inner.has(OpensQuery);
    const Word &behind = inner.behind();
    return behind.isIn(company.clauseStart) || behind.is(RPAREN) || behind.has(EndsStatement);
}

void markQueriesInParentheses(WordStream &words, const Company &company) {
    for (Word *word = words.end(); word-- != words.begin();) {
        if (word->has(LeadsToQuery) && holdsOnlyQuery(*word, company))
            word->mark(OpensQuery);
    }
}
