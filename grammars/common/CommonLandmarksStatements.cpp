#include "grammars/common/CommonLandmarks.h"

// Finds where a statement begins when the previous statement is still being typed and has no semicolon yet.

void CommonLandmarks::markStatement(Word &word) const {
    if (word.spellsOneOf({KEY_IF, KEY_REPEAT}) && isListItem(word))
        return;
    if (word.isIn(sets.starters) && beginsStatement(word)) {
        word.mark(BeginsStatement);
    } else if (beginsLineOfBlock(afterLabel(word), word)) {
        word.mark(BeginsStatement);
        if (word.spells(KEY_LOOP) && !isTarget(word)) // this LOOP may also end the header of a WHILE or FOR
            word.setTypeToKeyword();
    }
}

/**
 * IF and REPEAT are also function names. Where a list expects an item they begin that item, unless they look like the
 * start of a block: IF followed by a condition and THEN, or REPEAT followed by a statement.
 */
bool CommonLandmarks::isListItem(const Word &word) const {
    const Word &next = word.next();
    if (!word.previous().isIn({COMMA, KEY_SELECT, KEY_DISTINCT}) || (clause() == 0 && !inDml()))
        return false;
    const TokenSet stops =
        sets.starters | TokenSet{KEY_THEN, KEY_CASE, KEY_SELECT, KEY_SET, KEY_INTO, KEY_FROM, COMMA, ASSIGN};
    const Word *stop = &next;
    while (!stop->has(EndsStatement) && (!stop->isIn(stops) || isOperatorFrom(*stop)))
        stop = &stop->after();
    if (word.spells(KEY_IF)) {
        bool conditionHasCase = stop->is(KEY_CASE) && !stop->startsLine();
        return !stop->is(KEY_THEN) && !conditionHasCase;
    }
    // The first statement of a REPEAT loop may contain a FROM too: FETCH NEXT FROM c
    bool isCommand = (next.is(RESERVED) || next.isIn(sets.statementWords)) && !next.next().is(LPAREN);
    return next.next().is(PERIOD) || (!isCommand && stop->isIn({KEY_FROM, COMMA, KEY_CASE}));
}

bool CommonLandmarks::beginsStatement(const Word &word) const {
    // After these keywords the same statement continues:
    // FOR UPDATE, ON DELETE, END IF, CREATE TABLE IF, CREATE OR REPLACE, DO UPDATE, THEN INSERT
    static constexpr TokenSet Continuers = {KEY_FOR,       KEY_ON,       KEY_END, KEY_TABLE, KEY_VIEW,   KEY_OR,
                                            KEY_PROCEDURE, KEY_FUNCTION, KEY_DO,  KEY_THEN,  KEY_TRIGGER};
    const Word &previous = word.previous();
    const Word &next = word.next();
    bool followsCaseExpression = previous.spells(KEY_END) && !previous.has(EndsBranch);
    if (previous.spellsOneOf(Continuers) && !followsCaseExpression)
        return false;
    // A call or an option: IF(a, b, c), IF NOT EXISTS
    if (next.is(LPAREN) || (next.is(KEY_NOT) ? next.next() : next).spells(KEY_EXISTS))
        return false;
    // A name that is typed only as far as a keyword: SELECT a, update| FROM t
    if (next.isIn({COMMA, KEY_AS}) || followsOperand(next) || (next.is(KEY_FROM) && !word.is(KEY_DELETE)))
        return false;
    return word.startsLine() || endsOperand(previous) || next.isIn({IDENT, KEY_INTO, KEY_TABLE});
}

/**
 * True when `word` is one of the `lineStarters`, and the layout and the following words show that it is not a name.
 * `first` is its label, or `word` itself if it has none.
 */
bool CommonLandmarks::beginsLineOfBlock(const Word &word, const Word &first) const {
    const Word &previous = first.previous();
    if (!word.spellsOneOf(sets.lineStarters) || previous.has(EndsBranch | EndsStatement) || !first.startsLine())
        return false;
    const Word &next = word.next();
    const Word &after = next.next();
    switch (word.keyword()) {
    case KEY_BEGIN:
    case KEY_LOOP:
    case KEY_REPEAT:
        return beginsBlockOnOwnLine(word);
    case KEY_DECLARE:
        return next.is(IDENT) && after.is(IDENT);
    case KEY_FOR: // FOR r IN, but not FOR UPDATE or FOR VALUES IN (1)
        return next.is(IDENT) && after.is(KEY_IN) && !next.spells(KEY_VALUES);
    }
    if (next.is(LPAREN)) // IF (a) THEN, but not the call if(a, b, c)
        return !inCase() && next.opensPair() && next.after().spellsOneOf(sets.loopBodyWords | TokenSet{KEY_THEN});
    // A condition must follow, which rules out `IF NOT EXISTS t` and `if NOT IN (1)`.
    const Word &operand = next.is(KEY_NOT) ? after : next;
    if (!beginsOperand(operand) || (operand.spells(KEY_EXISTS) && !operand.next().is(LPAREN)))
        return false;
    // Where a name is expected, the word may be a name with an alias: FROM raise r WHERE
    bool isNameExpected = !isComplete(previous) && !previous.is(PERIOD);
    bool mayHaveAlias = after.is(COMMA) || after.spellsOneOf(tableEnd) || after.has(EndsStatement);
    return !(isNameExpected && mayHaveAlias);
}

/** True for a BEGIN, LOOP or REPEAT that ends its line, if the next line starts like a statement. */
bool CommonLandmarks::beginsBlockOnOwnLine(const Word &keyword) const {
    static constexpr TokenSet OtherStarters = {IDENT,    RESERVED, KEY_SELECT, KEY_WITH, KEY_SET,
                                               KEY_NULL, KEY_CASE, KEY_FOR,    LSHIFT}; // LSHIFT begins <<label>>
    const Word &next = keyword.next();
    if (inCase() || !next.startsLine() || next.spellsOneOf({KEY_ATOMIC, KEY_LOOP}))
        return false;
    const TokenSet statementKeywords = (sets.starters | sets.holders | sets.statementWords) - TokenSet{KEY_DESC};
    bool isQueryInParentheses = next.is(LPAREN) && next.next().isIn(sets.queryStart);
    return next.isIn(OtherStarters) || next.isIn(statementKeywords) || isQueryInParentheses;
}
