#include "grammars/common/CommonLandmarks.h"

#include "grammars/common/Parentheses.h"
#include "grammars/common/ValuesMembers.h"

void CommonLandmarks::find(WordStream &words, int32_t serverVersion) {
    version = serverVersion;
    pairParentheses(words, *this);
    markValuesMembers(words, *this);
    missingEnds = countMissingEnds(words);
    levels.assign(1, {});
    firstWord = words.begin();
    for (Word &word : words) {
        if (word.previous().is(PERIOD) || word.next().is(PERIOD))
            classifyBesidePeriod(word);
        classify(word);
        if (!word.has(InParentheses))
            markStatement(word);
        note(word);
    }
    markQueriesInParentheses(words, *this);
}

static bool beginsInto(const Word &word) {
    return word.spellsOneOf({KEY_REPLACE, KEY_MERGE}) && word.next().is(KEY_INTO);
}

/** Keeps in mind what the word begins or ends. */
void CommonLandmarks::note(Word &word) {
    static constexpr TokenSet BeforeTable = {KEY_FROM, KEY_JOIN, COMMA, LPAREN};
    if (word.has(EndsStatement | BeginsStatement)) {
        levels.assign(1, {});
        firstWord = word.has(BeginsStatement) ? &word : &word.next();
    }
    if (word.opensPair()) // FROM goes on in (a JOIN b)
        levels.push_back({clause() == KEY_FROM && word.previous().isIn(BeforeTable) ? clause() : 0});
    else if (word.closesPair() && levels.size() > 1)
        levels.pop_back();
    else if (word.is(LPAREN))
        levels.back().openCalls += takesFrom(word);
    else if (word.isIn(clauseStart))
        noteClause(word);
    else if (word.isIn({KEY_INSERT, KEY_UPDATE, KEY_DELETE}) || beginsInto(word))
        levels.back().isDml = true;
    else if (word.is(KEY_CASE) && !word.previous().has(EndsBranch))
        ++levels.back().cases;
    else if (word.is(KEY_INTERVAL) || word.is(COMMA) || word.isIn(sets.intervalUnits))
        levels.back().awaitsUnit = word.is(KEY_INTERVAL);
}

void CommonLandmarks::noteClause(const Word &word) {
    Level &level = levels.back();
    level.clause = word.type();
    level.cases = 0;
    level.awaitsUnit = false;
    level.isQuery = level.isQuery || word.is(KEY_SELECT);
    level.hasFrom = word.is(KEY_FROM) || (level.hasFrom && !word.is(KEY_SELECT));
    if (word.isIn({KEY_SELECT, KEY_FROM}))
        level.openCalls = 0;
}

// ---- names beside a period

/** Right after a period any word is a name: t.order, t.key. So is one before a period, unless it is reserved. */
void CommonLandmarks::classifyBesidePeriod(Word &word) {
    bool isAfter = word.previous().is(PERIOD) && word.touchesPrevious();
    if (word.is(IDENT) ? !isAfter && !word.next().is(PERIOD) : !isAfter)
        return;
    if ((word.keyword() != 0 || word.is(RESERVED)) && !(isAfter && staysKeywordAfterPeriod(word)))
        treatAsName(word);
}

/** True when a further FROM follows in the same query: the one before it is then a column. */
static bool hasFromAfter(const Word &word) {
    for (const Word *ahead = &word.next(); !ahead->has(EndsStatement) && !ahead->closesPair();
         ahead = &ahead->after()) {
        if (ahead->spells(KEY_FROM) || ahead->is(KEY_SELECT))
            return ahead->spells(KEY_FROM);
    }
    return false;
}

/** The column is still to be typed, and the next clause stands there already: `SELECT x.FROM t x`. */
bool CommonLandmarks::staysKeywordAfterPeriod(const Word &word) const {
    const Word &next = word.next();
    if (!word.isIn(tableEnd) && !(word.spells(KEY_JOIN) && clause() == KEY_FROM))
        return false;
    // A function's name: app.limit(1), CREATE FUNCTION app.limit (n INT)
    bool isOutsideQuery = clause() == 0 && !inDml();
    if (next.is(LPAREN) && !next.has(LeadsToQuery) && (next.touchesPrevious() || isOutsideQuery))
        return false;
    if (word.isIn({KEY_GROUP, KEY_ORDER}))
        return next.spells(KEY_BY);
    if (word.isIn(sets.setOperators))
        return leadsToQuery(next) || next.isIn({KEY_ALL, KEY_DISTINCT});
    if (word.isIn(sets.joinWords) && !word.is(KEY_JOIN))
        return next.isIn({KEY_JOIN, KEY_OUTER});
    // In a select list an alias may follow a column: SELECT t.from sender, t.limit most FROM t
    bool isAfterTargets = clause() == KEY_INTO && !inDml(); // SELECT INTO v t.from sender FROM t
    if (clause() == KEY_SELECT || isAfterTargets)
        return word.is(KEY_FROM) && beginsOperand(next) && !hasFromAfter(word);
    return beginsOperand(next) && !next.is(RESERVED) && !next.is(KEY_NOT) && !next.spellsOneOf(sets.branchWords);
}

// ---- keywords by their neighbours

/** In an unclosed `EXTRACT(` and its like, a FROM belongs to the call when the query has another FROM clause. */
bool CommonLandmarks::belongsToOpenCall(const Word &from) const {
    const Level &level = levels.back();
    if (level.openCalls == 0)
        return false;
    return level.hasFrom || hasLaterFrom(from) || (!level.isQuery && readsAsArgument(from));
}

void CommonLandmarks::classify(Word &word) {
    if (word.keyword() == 0)
        return;
    Word &next = word.next();
    switch (word.keyword()) {
    case KEY_END:
        return classifyEnd(word);
    case KEY_FROM:
        if (isOperatorFrom(word)) {
            word.setType(OPERATOR);
        } else if (belongsToOpenCall(word)) {
            word.setType(OPERATOR);
            --levels.back().openCalls;
        }
        return;
    case KEY_ON:
    case KEY_RETURNING:
        if (levels.back().isDml && continuesDml(word)) {
            word.setTypeToKeyword();
            word.mark(EndsQuery);
            return;
        }
        break;
    case KEY_WITHIN: // f(a) WITHIN GROUP (ORDER BY b)
        if (next.is(KEY_GROUP) && !next.next().spells(KEY_BY)) {
            hideKeyword(word, HiddenAs::Operator);
            hideKeyword(next, HiddenAs::Operator);
        }
        return;
    case KEY_AT: // a AT TIME ZONE b
    case KEY_WITH:
    case KEY_WITHOUT: // a::time WITH LOCAL TIME ZONE
        if (Word &time = next.spells(KEY_LOCAL) ? next.next() : next;
            time.spells(KEY_TIME) && time.next().spells(KEY_ZONE)) {
            time.next().setTypeAndForgetKeyword(word.spells(KEY_AT) ? OPERATOR : KEY_ZONE);
            for (Word *part : {&word, &next, &time})
                hideKeyword(*part, HiddenAs::Operator);
        }
        return;
    case KEY_LEFT:
    case KEY_RIGHT: // LEFT(a, 3)
        if (next.is(LPAREN))
            return hideKeyword(word);
        break;
    case KEY_ELSE: // but not that of INSERT ALL ... ELSE INTO t
        if (!inCase() && !word.has(InParentheses) && !next.is(KEY_INTO))
            word.mark(EndsBranch);
        return;
    case KEY_ELSEIF:
    case KEY_ELSIF:
    case KEY_UNTIL:
    case KEY_EXCEPTION:
        if (!word.has(InParentheses) && word.startsLine() && (beginsOperand(next) || next.is(KEY_WHEN)))
            word.mark(EndsBranch);
        return;
    }
    if (word.is(IDENT) && worksAsKeyword(word))
        word.setTypeToKeyword();
}

/** For a word that the server does not reserve. */
bool CommonLandmarks::worksAsKeyword(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    // PROCEDURE escape(a INT)    AS lateral (a)
    if (next.is(LPAREN) && !next.has(LeadsToQuery) && previous.spellsOneOf({KEY_PROCEDURE, KEY_FUNCTION, KEY_AS}))
        return false;
    if (previous.spells(KEY_DECLARE) && clause() == 0) // DECLARE offset INT
        return false;
    if (word.spellsOneOf(sets.setOperators)) // but intersect(a, b)
        return leadsToQuery(next.isIn({KEY_ALL, KEY_DISTINCT}) ? next.next() : next);
    if (word.spellsOneOf(sets.joinWords) && !word.spells(KEY_JOIN)) // a FULL JOIN b
        return next.spellsOneOf({KEY_JOIN, KEY_OUTER}) ||
               (word.spells(KEY_NATURAL) && next.spellsOneOf(sets.joinWords));
    // WHERE a = WINDOW w AS ()
    if (word.spells(KEY_WINDOW) && next.is(IDENT) && next.next().is(KEY_AS) && next.next(2).is(LPAREN))
        return sets.clauses.has(KEY_WINDOW);
    if (word.spellsOneOf(tableEnd) || word.spellsOneOf(sets.infixWords)) // FROM t WINDOW w, but FROM window w
        return (endsOperand(previous) || previous.isIn({KEY_ASC, KEY_DESC})) && beginsOperand(next);
    if (word.spellsOneOf(sets.intervalUnits)) // INTERVAL '1 2' DAY TO HOUR
        return levels.back().awaitsUnit ? endsOperand(previous)
                                        : previous.spells(KEY_TO) && endsOperand(previous.previous());
    if (word.spells(KEY_INTERVAL))
        return next.isIn({STRING, INTEGER});
    if (word.spells(KEY_LATERAL)) // LATERAL (SELECT ...), LATERAL f(a)
        return clause() == KEY_FROM && (next.is(LPAREN) || (next.isIn({IDENT, KEY_TABLE}) && next.next().is(LPAREN)));
    return false;
}

bool CommonLandmarks::continuesDml(const Word &word) const {
    const Word &keyword = word.is(KEY_ON) ? word.next() : word;
    const Word &next = keyword.next();
    if (!keyword.spellsOneOf(sets.dmlTrailers))
        return false;
    if (word.is(KEY_ON))
        return next.spellsOneOf({KEY_DO, KEY_ON}) || next.is(LPAREN) || next.has(EndsStatement);
    if (word.is(KEY_RETURNING))
        return true;
    if (next.has(EndsStatement) || next.isIn({PLUS, MINUS}))
        return isComplete(word.previous());
    return (beginsOperand(next) || (next.is(ASTERISK) && !beginsOperand(next.next()))) && !word.previous().is(KEY_INTO);
}

// ---- END

/** How many more words of the text look like the BEGIN of a block than like its END after a semicolon. */
int CommonLandmarks::countMissingEnds(WordStream &words) const {
    int missing = 0;
    for (const Word &word : words) {
        if (word.spells(KEY_BEGIN))
            missing += mayBeginBlock(word);
        else if (word.spells(KEY_END) && !word.next().spellsOneOf(sets.blockWords))
            missing -= word.previous().is(SEMICOLON) || word.previous().spells(KEY_BEGIN);
    }
    return missing;
}

/** END closes a CASE or a block; where the server does not reserve it, it may also be a name. */
void CommonLandmarks::classifyEnd(Word &end) {
    Word &next = end.next();
    const Word &after = next.next();
    bool namesBlock = next.spellsOneOf(sets.blockWords) && !end.has(InParentheses);
    // `CASE ... END LOOP` may end the head of a loop, and `END FOR UPDATE` a query.
    if (namesBlock && !next.spells(KEY_CASE) && (inCase() || next.spells(KEY_FOR)))
        namesBlock = after.has(EndsStatement) || (!inCase() && after.is(IDENT));
    if (namesBlock) {
        end.setTypeToKeyword();
        end.mark(EndsBranch);
        next.setTypeToKeyword();
        levels.back().cases = 0;
    } else if (inCase()) {
        // CASE WHEN end IS NULL THEN start ELSE end END
        if (end.is(IDENT) && !isComplete(end.previous()) && (followsOperand(next) || next.spells(KEY_END)))
            return;
        end.setTypeToKeyword();
        --levels.back().cases;
    } else if (!end.has(InParentheses) && (end.is(KEY_END) || closesBlock(end))) {
        end.mark(EndsBranch);
    }
}

/** True for the END of a block, with or without a name after it, while the semicolon before it is missing. */
bool CommonLandmarks::closesBlock(const Word &end) const {
    const Word &next = end.next();
    if (!(next.is(IDENT) && !next.spells(KEY_END) ? next.next() : next).has(EndsStatement))
        return false;
    const Word &previous = end.previous();
    if (isComplete(previous) && !previous.spellsOneOf({KEY_DEFAULT, KEY_DO, KEY_RETURN}))
        return true;
    // Where an operand is due it is one, `SET v = end;`, unless a block lacks its END or it is laid out like one.
    return missingEnds > 0 || (end.startsLine() && end.indentation() <= statementStart().indentation());
}
