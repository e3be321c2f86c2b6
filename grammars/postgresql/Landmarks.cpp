#include "grammars/postgresql/Landmarks.h"

namespace postgresql {

/** After AS any word may name a column: SELECT a AS from, b AS order FROM t. */
static bool isKeywordAsAlias(const Word &word) {
    return word.previous().is(KEY_AS) && word.keyword() != 0 && !word.isIn(Words.queryStart) &&
           word.next().isIn({COMMA, KEY_FROM});
}

/** True for <<outer>> at the start of a line, below a statement that is still being typed. */
static bool beginsLabel(const Word &word) {
    return word.is(LSHIFT) && word.next().is(IDENT) && word.next(2).is(RSHIFT) && !word.has(InParentheses) &&
           word.startsLine();
}

void Landmarks::classify(Word &word) {
    const Word &next = word.next();
    const Word &previous = word.previous();
    if (word.is(QUESTION) && endsOperand(previous)) // tags ? 'a', but a = ?
        word.setType(OPERATOR);
    if (isKeywordAsAlias(word))
        treatAsName(word);
    if (beginsLabel(word) || beginsAssignment(word))
        word.mark(BeginsStatement);
    switch (word.keyword()) {
    case KEY_INSERT:
    case KEY_UPDATE:
    case KEY_DELETE:
        if (beginsDml(word))
            word.setTypeToKeyword();
        break;
    case KEY_VALUES: // FROM (VALUES (1), (2)) v    SELECT 1 UNION ALL VALUES (2)
        if (previous.isIn(sets.setOperators | TokenSet{LPAREN, KEY_ALL}) && next.is(LPAREN))
            word.setTypeToKeyword();
        break;
    case KEY_RETURNING:
        if (word.is(KEY_RETURNING))
            word.mark(EndsQuery);
        break;
    case KEY_BY:
        if (!previous.isIn({KEY_GROUP, KEY_ORDER}))
            word.setType(IDENT);
        break;
    case KEY_WINDOW:
        if (version < 80400)
            treatAsName(word);
        else if (!previous.is(KEY_AS))
            word.setTypeToKeyword();
        break;
    case KEY_PRECISION:
    case KEY_VARYING:
        if (isOneOf(previous.text(), {"DOUBLE", "CHARACTER", "CHAR", "NCHAR", "BIT"}))
            word.setTypeToKeyword();
        break;
    case KEY_INTERVAL: // a::interval day
        if (previous.is(DOUBLE_COLON) && next.spellsOneOf(sets.intervalUnits))
            word.next().setTypeToKeyword();
        break;
    case KEY_EXCEPTION:
        if (previous.spells(KEY_RAISE))
            treatAsName(word);
        break;
    case KEY_LATERAL:
    case KEY_ROWS:
    case KEY_TABLESAMPLE:
        if (clause() == KEY_FROM)
            classifyInFrom(word);
        break;
    }
    CommonLandmarks::classify(word);
    if (word.is(KEY_WITH))
        classifyWith(word);
}

void Landmarks::classifyWith(Word &with) const {
    const Word &next = with.next();
    if (next.isIn({COMMA, KEY_FROM}) || followsOperand(next)) { // SELECT with FROM t
        treatAsName(with);
    } else if (next.spells(KEY_ORDINALITY) && clause() == KEY_FROM) {
        hideKeyword(with);
    } else if (next.spellsOneOf({KEY_NO, KEY_DATA, KEY_CHECK, KEY_CASCADED, KEY_LOCAL}) && !beginsQuery(with)) {
        hideKeyword(with);
        with.mark(EndsQuery);
    } else if (beginsNextQuery(with)) {
        with.mark(BeginsStatement);
    }
}

void Landmarks::classifyInFrom(Word &word) const {
    Word &next = word.next();
    const Word &after = next.next();
    if (word.spells(KEY_LATERAL) && next.is(IDENT) && after.is(PERIOD)) { // LATERAL s.f(a)
        word.setTypeToKeyword();
    } else if (word.spells(KEY_TABLESAMPLE) && word.previous().is(IDENT) && next.is(IDENT)) { // t TABLESAMPLE system
        hideKeyword(word);
    } else if (word.spells(KEY_ROWS) && next.is(KEY_FROM) && after.is(LPAREN)) { // ROWS FROM (f(a), g(b))
        hideKeyword(word);
        hideKeyword(next);
    }
}

// ---- changes of data

const Word *setAfterTarget(const Word &first) {
    static constexpr int LongestTarget = 9; // ONLY d.s.t * AS x
    const Word *word = &first;
    for (int count = 0; count <= LongestTarget && word->isIn({IDENT, PERIOD, ASTERISK, KEY_ONLY, KEY_AS, KEY_SET});
         ++count, word = &word->next()) {
        // UPDATE set SET a = 1    UPDATE t set SET a = 1, but UPDATE t SET set = 1
        const Word &next = word->next();
        if (word->spells(KEY_SET) && (!next.spells(KEY_SET) || next.next().is(EQUAL)))
            return word;
    }
    return nullptr;
}

/** For INSERT, UPDATE and DELETE. At the very start of a statement their place tells it too. */
bool Landmarks::beginsDml(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    if (word.has(InParentheses))
        return false;
    if (clause() == KEY_WITH && previous.is(RPAREN))
        return true;
    if (word.spells(KEY_UPDATE)) // but FOR UPDATE, and the DO UPDATE SET of an INSERT
        return !next.spellsOneOf({KEY_SET, KEY_OF}) &&
               (setAfterTarget(next) != nullptr ||
                (word.startsLine() && endsOperand(previous) && !previous.spells(KEY_DECLARE) && next.is(IDENT)));
    // SELECT delete FROM t    SELECT a insert INTO v
    return next.is(word.spells(KEY_INSERT) ? KEY_INTO : KEY_FROM) &&
           (clause() != KEY_SELECT || (word.startsLine() && (endsOperand(previous) || !next.startsLine())));
}

// ---- the next statement

/** True for `r.a := 1` at the start of a line below a query or a change, but not for an argument that is given by its
 * name. */
bool Landmarks::beginsAssignment(const Word &word) const {
    if (!word.is(IDENT) || !word.startsLine() || word.has(InParentheses) || word.previous().isIn({LPAREN, COMMA}))
        return false;
    // After `o.` at the end of a line the column is still to be typed: the name below is no field of o.
    bool hasField = word.next().is(PERIOD) && word.next(2).touchesPrevious();
    return (clause() != 0 || inDml()) && (hasField ? word.next(3) : word.next()).is(ASSIGN);
}

/** The same for `WITH w AS` below a query. After UNION, INSERT INTO t, CURSOR FOR and RETURN QUERY it is due. */
bool Landmarks::beginsNextQuery(const Word &with) const {
    return TokenSet{KEY_SELECT, KEY_FROM, KEY_WHERE, KEY_GROUP, KEY_HAVING, KEY_ORDER, KEY_LIMIT}.has(clause()) &&
           !with.has(InParentheses) && !with.previous().spellsOneOf({KEY_AS, KEY_IN, KEY_QUERY}) &&
           !with.previous().is(LPAREN) && with.startsLine() && beginsQuery(with);
}

bool Landmarks::beginsStatement(const Word &word) const {
    // WITH w AS (...) UPDATE    PREPARE p AS INSERT    FOR r IN DELETE    RETURN QUERY UPDATE
    bool continues = clause() == KEY_WITH || word.previous().spellsOneOf({KEY_AS, KEY_IN, KEY_QUERY});
    return (word.is(KEY_CREATE) || !continues) && CommonLandmarks::beginsStatement(word);
}

} // namespace postgresql
