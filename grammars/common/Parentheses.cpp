#include "grammars/common/Parentheses.h"

#include "frame/text/ScriptText.h"

namespace {

/** What a backward pass finds out about the parentheses. Both lists are in reverse text order. */
struct Imbalance {
    /** The opening parentheses that stay unclosed when each `)` closes the nearest one. */
    std::vector<const Word *> unclosed;

    /** For each statement: whether its numbers of opening and closing parentheses differ. */
    std::vector<bool> statements;
};

/** Finds the unclosed parentheses, and marks `EndsStatement` and `LeadsToQuery` on the way. */
Imbalance scanBackwards(WordStream &words, const Neighbours &neighbours) {
    Imbalance found;
    size_t closers = 0;
    size_t unclosed = 0;
    for (Word *word = words.end(); word-- != words.begin();) {
        if (word->is(SEMICOLON) || word->is(END_OF_BATCH)) {
            word->mark(EndsStatement);
            found.statements.push_back(closers != unclosed);
            closers = unclosed = 0;
        } else if (word->is(RPAREN)) {
            ++closers;
        } else if (word->is(LPAREN)) {
            if (closers > 0) {
                --closers;
            } else {
                ++unclosed;
                found.unclosed.push_back(word);
            }
            if (neighbours.leadsToQuery(word->next()))
                word->mark(LeadsToQuery);
        }
    }
    found.statements.push_back(closers != unclosed);
    return found;
}

/**
 * Pairs the parentheses in text order. When a `)` is missing, the nearest `(` is often the wrong partner. In
 * `(SELECT abs(sum(a FROM t)` the FROM cannot be inside either call, so both calls stay unclosed and the `)` closes the
 * query.
 */
class Pairing {
public:
    Pairing(const Neighbours &neighbours, Imbalance imbalance)
        : neighbours(neighbours), imbalance(std::move(imbalance)) {}

    void read(Word &word) {
        if (word.has(EndsStatement)) {
            forgetOpenings();
            imbalance.statements.pop_back();
        } else if (word.is(LPAREN)) {
            open(word);
        } else if (word.is(RPAREN)) {
            close(word);
        } else if (imbalance.statements.back()) {
            readInUnbalancedStatement(word);
        }
    }

private:
    /** A parenthesis that is not closed yet. The first entry of `openings` has no word and represents the statement. */
    struct Opening {
        Word *word = nullptr;
        size_t query = 0;     ///< the index in `openings` of the query that this opens or is in; 0 for the statement
        TokenType clause = 0; ///< the last clause that began directly inside
        bool hasFrom = false;
        bool isFromExpectedOutside = false; ///< an enclosing query has no FROM clause yet
    };

    void forgetOpenings() {
        openings.assign(1, {});
        missing = 0;
    }

    void open(Word &word) {
        const size_t query = openings.back().query;
        openings.push_back({&word, query});
        openings.back().isFromExpectedOutside = !openings[query].hasFrom || openings[query].isFromExpectedOutside;
        if (!imbalance.unclosed.empty() && imbalance.unclosed.back() == &word) {
            imbalance.unclosed.pop_back();
            ++missing;
        }
    }

    void close(Word &word) {
        if (missing > 0 && closesQuery(word))
            leaveUnclosedWhile([this] { return !isInQuery(); });
        if (openings.size() > 1) {
            openings.back().word->pairWith(word);
            openings.pop_back();
        }
    }

    void readInUnbalancedStatement(const Word &word) {
        if (neighbours.namesMember(word)) {
            forgetOpenings();
        } else if (word.is(COMMA) && openings.size() > 2 && beginsNextParameter(word)) {
            leaveUnclosedWhile([this] { return openings.size() > 2; });
        } else if (word.keyword() != 0 && beginsClause(word)) {
            leaveUnclosedWhile([&] { return !mayContain(word); });
            recordClause(word);
        }
    }

    /** Drops the innermost `(` as unclosed while the test holds. Each one accounts for one missing `)`. */
    template <class Test>
    void leaveUnclosedWhile(Test isUnclosed) {
        for (; missing > 0 && openings.size() > 1 && isUnclosed(); --missing)
            openings.pop_back();
    }

    void recordClause(const Word &word) {
        Opening &inner = openings.back();
        inner.hasFrom = word.is(KEY_FROM) || (inner.hasFrom && !word.is(KEY_SELECT));
        if (word.is(KEY_SELECT))
            inner.query = openings.size() - 1;
        inner.clause = word.keyword();
    }

    /** True when the innermost opening is that of a query, not of a call or a list. */
    bool isInQuery() const { return openings.back().query == openings.size() - 1; }

    /** True at a clause, a join or a set operator; false for `t.limit)`, `WITHIN GROUP (` and `IS DISTINCT FROM`. */
    bool beginsClause(const Word &word) const {
        static constexpr TokenSet Clauses = {KEY_SELECT, KEY_FROM, KEY_WHERE, KEY_GROUP, KEY_HAVING, KEY_LIMIT};
        const Word &next = word.next();
        if (word.spellsOneOf(neighbours.sets.setOperators))
            return neighbours.leadsToQuery(next.isIn({KEY_ALL, KEY_DISTINCT}) ? next.next() : next);
        if (word.spells(KEY_JOIN))
            return neighbours.looksLikeTable(next) || next.has(LeadsToQuery);
        if (word.is(KEY_ON)) // ON a.x = b.x, but not NULL ON ERROR
            return next.next().is(PERIOD);
        bool isColumn = word.previous().is(PERIOD) && (next.isIn({RPAREN, COMMA}) || neighbours.followsOperand(next));
        return word.isIn(Clauses) && !isColumn && !word.previous().spells(KEY_WITHIN) &&
               !Neighbours::isOperatorFrom(word);
    }

    /** True when the clause can be directly inside the innermost parenthesis. */
    bool mayContain(const Word &clause) const {
        const Opening &inner = openings.back();
        const Word &first = inner.word->next();
        if (isInQuery()) {
            bool isFromOfOuterQuery = clause.is(KEY_FROM) && inner.hasFrom && inner.isFromExpectedOutside;
            return !isFromOfOuterQuery;
        }
        if (clause.is(KEY_SELECT) || (clause.is(KEY_WHERE) && isWord(inner.word->previous().text(), "FILTER")))
            return true;
        if (clause.is(KEY_FROM) && Neighbours::takesFrom(*inner.word))
            return !inner.hasFrom && belongsToCall(clause);
        if (clause.spellsOneOf({KEY_JOIN, KEY_ON})) // FROM (a JOIN b)
            return inner.word->previous().spellsOneOf({KEY_FROM, KEY_JOIN, KEY_USING, KEY_UPDATE}) ||
                   inner.word->previous().isIn({COMMA, LPAREN});
        // These can follow a nested query or VALUES: `((SELECT 1) UNION`, `(VALUES (1) LIMIT`.
        if (clause.is(KEY_LIMIT) || clause.spellsOneOf(neighbours.sets.setOperators))
            return inner.word->has(LeadsToQuery) || first.spells(KEY_VALUES);
        return first.spellsOneOf({KEY_UPDATE, KEY_DELETE}); // WITH c AS (DELETE FROM t WHERE
    }

    /**
     * For the first FROM in `SUBSTRING(` or a similar call: true if it separates the arguments, and false if it begins
     * the FROM clause because the call is unclosed.
     */
    bool belongsToCall(const Word &from) const {
        if (openings[openings.back().query].hasFrom || neighbours.looksLikeArgument(from))
            return true;
        return !neighbours.looksLikeTable(from.next()) && neighbours.hasLaterFrom(from);
    }

    /** True when the words after a `)` can only follow the enclosing query, not a call in it. */
    bool closesQuery(const Word &close) const {
        const Opening &query = openings[openings.back().query];
        if (query.word == nullptr)
            return false;
        const Word &next = close.next();
        if (query.word->previous().is(KEY_AS)) {
            // In `WITH c AS (SELECT f(a)`, the `)` closes the CTE if the main SELECT or the next CTE follows.
            bool beginsNextCte = next.is(COMMA) && next.next(2).is(KEY_AS) && next.next(3).has(LeadsToQuery);
            return next.is(KEY_SELECT) || beginsNextCte;
        }
        // A condition cannot have an alias, so this is the alias of a derived table: (SELECT a FROM t WHERE f(a) d JOIN
        const Word &alias = next.is(KEY_AS) ? next.next() : next;
        const Word &afterAlias = alias.next();
        bool isInCondition = query.clause == KEY_WHERE || query.clause == KEY_HAVING;
        bool continuesFromClause =
            afterAlias.isIn({COMMA, KEY_ON, KEY_WHERE}) || afterAlias.spellsOneOf(neighbours.sets.joinWords);
        return isInCondition && alias.is(IDENT) && continuesFromClause;
    }

    /** True if a declaration follows the comma, so that a type lacks its `)`: `p(a DECIMAL(10, b INT)`. */
    bool beginsNextParameter(const Word &comma) const {
        bool isOutsideQuery = openings.back().query == 0 && openings.front().clause == 0;
        return isOutsideQuery && comma.previous().isIn({INTEGER, LPAREN}) &&
               neighbours.looksLikeDeclaration(comma.next());
    }

    const Neighbours &neighbours;
    Imbalance imbalance;
    std::vector<Opening> openings{1};

    /** How many of the `openings` will find no `)` in the rest of the statement. */
    size_t missing = 0;
};

} // namespace

void pairParentheses(WordStream &words, const Neighbours &neighbours) {
    Pairing pairing(neighbours, scanBackwards(words, neighbours));
    for (Word &word : words)
        pairing.read(word);
    size_t depth = 0;
    for (Word &word : words) {
        depth -= word.closesPair();
        if (depth > 0)
            word.mark(InParentheses);
        depth += word.opensPair();
    }
}

/**
 * True if the parentheses contain a query and nothing else: `((SELECT 1) UNION SELECT 2)` and `((SELECT 1))`, but not
 * `((SELECT 1) / 2)` or `((SELECT 1) d, t)`.
 */
static bool containsOnlyQuery(const Word &open, const Neighbours &neighbours) {
    const Word &inner = open.next();
    if (!inner.is(LPAREN))
        return true;
    if (!inner.has(OpensQuery) || !inner.opensPair())
        return inner.has(OpensQuery);
    const Word &after = inner.after();
    return after.isIn(neighbours.clauseStart) || after.is(RPAREN) || after.has(EndsStatement);
}

void markQueriesInParentheses(WordStream &words, const Neighbours &neighbours) {
    for (Word *word = words.end(); word-- != words.begin();) {
        if (word->has(LeadsToQuery) && containsOnlyQuery(*word, neighbours))
            word->mark(OpensQuery);
    }
}
