#include "grammars/snowflake/Landmarks.h"

#include "frame/text/ScriptText.h"

namespace snowflake {

/** The words of a join, up to its JOIN. */
static constexpr TokenSet InJoin = Words.joinWords | TokenSet{KEY_OUTER, KEY_DIRECTED};

/** True for the second word of the type in a::double precision and a::char varying. */
static bool continuesType(const Word &word) {
    if (!word.previous(2).is(DOUBLE_COLON))
        return false;
    std::string_view first = word.previous().text();
    return isWord(first, "DOUBLE") ? isWord(word.text(), "PRECISION")
                                   : isOneOf(first, {"CHARACTER", "CHAR", "NCHAR"}) && isWord(word.text(), "VARYING");
}

void Landmarks::classify(Word &word) {
    if (word.is(IDENT)) {
        if (isKeyword(word))
            word.setTypeToKeyword();
        else if (continuesType(word)) // like the first word, it is an operand and no alias
            word.setTypeAndForgetKeyword(VARIABLE);
    } else if (isName(word)) {
        treatAsName(word);
    } else if (beginsNothing(word)) {
        hideKeyword(word);
    } else if (beginsBranch(word)) {
        word.mark(EndsBranch);
    }
    CommonLandmarks::classify(word);
}

/** For a word that the lexer takes for a keyword: most of those that the server does not reserve have two lives. */
bool Landmarks::isName(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    switch (word.type()) {
    case RESERVED: // a AS increment
        return previous.is(KEY_AS);
    case KEY_CASE:
    case KEY_WHEN:
        return isApartFromCase(word);
    case KEY_EXCEPT:
        return next.isIn({COMMA, KEY_FROM}) || !(isAfterOperand(word) || leadsToQuery(next) || next.is(KEY_ALL));
    case KEY_JOIN:
    case KEY_USING:
        if ((clause() == KEY_FROM || previous.is(KEY_INTO)) && beginsOperand(next)) // ON a = JOIN b
            return false;
        [[fallthrough]];
    case KEY_INNER:
    case KEY_OUTER:
    case KEY_LEFT:
    case KEY_RIGHT:
    case KEY_FULL:
    case KEY_CROSS:
    case KEY_NATURAL: { // SELECT left, a right FROM t WHERE full
        bool joinFollows = next.isIn(InJoin) || (next.spells(KEY_DIRECTED) && next.next().is(KEY_JOIN));
        return clause() == KEY_SELECT || !(isAfterOperand(word) || (joinFollows && !word.is(KEY_JOIN)) ||
                                           previous.isIn(InJoin - TokenSet{KEY_JOIN}));
    }
    }
    return false;
}

/** For CASE and WHEN: true where no CASE begins or goes on. In the middle of an expression they are keywords. */
bool Landmarks::isApartFromCase(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    if (next.is(KEY_WHEN) || previous.has(EndsBranch)) // EXTRACT(day FROM CASE WHEN    END CASE
        return false;
    if (previous.isIn({KEY_AS, KEY_FROM, KEY_JOIN}) || (next.is(PERIOD) && next.touchesPrevious()))
        return true;
    if (inCase())
        return false;
    if (next.isIn({COMMA, RPAREN, KEY_AS, KEY_IN, ASSIGN, EQUAL})) // c (case, when)    SET case = 1
        return true;
    if (clause() != KEY_SELECT && clause() != KEY_FROM)
        return clause() == 0 && previous.spellsOneOf({KEY_PROCEDURE, KEY_FUNCTION});
    // SELECT case a, b when FROM t case, when u
    bool isFirst = previous.isIn({KEY_SELECT, KEY_DISTINCT, COMMA});
    const Word &after = isFirst && next.is(IDENT) ? next.next() : next;
    return (isFirst || endsOperand(previous)) &&
           (after.isIn(clause() == KEY_FROM ? tableEnd : itemEnd - TokenSet{KEY_EXCEPT}) || after.has(EndsStatement));
}

/** An unreserved keyword before the word looks like an operand: DECLARE full BOOLEAN. */
bool Landmarks::isAfterOperand(const Word &word) const {
    const Word &previous = word.previous();
    return endsOperand(previous) &&
           (clause() != 0 || !previous.spellsOneOf({KEY_DECLARE, KEY_PROCEDURE, KEY_FUNCTION}));
}

/** For a word that the lexer takes for a name. */
bool Landmarks::isKeyword(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    switch (word.keyword()) {
    case KEY_ASC:
    case KEY_DESC:
        return clause() == KEY_ORDER && endsOperand(previous);
    case KEY_LIMIT: // FROM t LIMIT, while its number is still to be typed
        return next.is(INTEGER) || (endsOperand(previous) && (next.has(EndsStatement) || next.is(RPAREN)));
    case KEY_OFFSET:
        return next.is(INTEGER);
    case KEY_FETCH:
        return next.is(INTEGER) || (next.spellsOneOf({KEY_FIRST, KEY_NEXT}) && next.next().is(INTEGER));
    case KEY_LATERAL: // LATERAL FLATTEN, LATERAL s.f(a)
        return next.spells(KEY_FLATTEN) || (clause() == KEY_FROM && next.is(IDENT) && next.next().is(PERIOD));
    case KEY_DIRECTED: // a INNER DIRECTED JOIN b, but without the kind of join it is an alias
        return previous.isIn(InJoin - TokenSet{KEY_JOIN, KEY_DIRECTED});
    case KEY_MERGE: // but SELECT merge INTO :x
        return next.is(KEY_INTO) && !next.next().is(VARIABLE);
    }
    return false;
}

/** A WHEN that begins a line ends the statement above, unless it belongs to a CASE in it, a MERGE or an INSERT ALL. */
bool Landmarks::beginsBranch(const Word &word) const {
    const Word &next = word.next();
    return word.is(KEY_WHEN) && !inCase() && clause() != 0 && clause() != KEY_INTO && !word.has(InParentheses) &&
           word.startsLine() && beginsOperand(next) && !next.is(KEY_NOT) && !isOneOf(next.text(), {"MATCHED"});
}

/** True for a keyword that elsewhere begins a clause or a statement, and here stands inside of one. */
bool Landmarks::beginsNothing(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    switch (word.type()) {
    case KEY_WITH: // START WITH a = 1    CREATE VIEW v WITH TAG (a = 'b') AS
        return previous.is(KEY_START) ||
               (next.is(IDENT) && next.next().is(LPAREN) && next.next(3).isIn({EQUAL, PERIOD}));
    case KEY_INSERT: // WITH c AS (SELECT 1) INSERT INTO t SELECT a FROM c
        return clause() == KEY_WITH && previous.is(RPAREN) && previous.partner().has(LeadsToQuery);
    }
    return false;
}

/** The actions of a MERGE begin none, even while their THEN is missing. */
bool Landmarks::beginsStatement(const Word &word) const {
    return !word.next().isIn({KEY_SET, KEY_VALUES, KEY_WHEN}) && CommonLandmarks::beginsStatement(word);
}

} // namespace snowflake
