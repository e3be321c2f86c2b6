#include "grammars/common/CommonLandmarks.h"

// Where the next statement begins below one that is still being typed, and so has no semicolon.

void CommonLandmarks::markStatement(Word &word) const {
    if (word.spellsOneOf({KEY_IF, KEY_REPEAT}) && isListItem(word))
        return;
    if (word.isIn(sets.starters) && beginsStatement(word)) {
        word.mark(BeginsStatement);
    } else if (beginsLineOfBlock(afterLabel(word), word)) {
        word.mark(BeginsStatement);
        if (word.spells(KEY_LOOP) && !isTarget(word)) // it may as well end the head of its loop
            word.setTypeToKeyword();
    }
}

/**
 * IF and REPEAT also name functions. Where a list expects an item they begin that item, unless the head of a block
 * follows: a condition and THEN after IF, a statement after REPEAT.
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
    if (word.spells(KEY_IF))
        return !stop->is(KEY_THEN) && !(stop->is(KEY_CASE) && !stop->startsLine());
    bool isCommand =
        (next.is(RESERVED) || next.isIn(sets.statementWords)) && !next.next().is(LPAREN); // FETCH NEXT FROM c
    return next.next().is(PERIOD) || (!isCommand && stop->isIn({KEY_FROM, COMMA, KEY_CASE}));
}

bool CommonLandmarks::beginsStatement(const Word &word) const {
    // FOR UPDATE, ON DELETE, END IF, CREATE TABLE IF, CREATE OR REPLACE, DO UPDATE, THEN INSERT
    static constexpr TokenSet LeadOn = {KEY_FOR,       KEY_ON,       KEY_END, KEY_TABLE, KEY_VIEW,   KEY_OR,
                                        KEY_PROCEDURE, KEY_FUNCTION, KEY_DO,  KEY_THEN,  KEY_TRIGGER};
    const Word &previous = word.previous();
    const Word &next = word.next();
    if (previous.spellsOneOf(LeadOn) && !(previous.spells(KEY_END) && !previous.has(EndsBranch)))
        return false;
    // IF(a, b, c), IF NOT EXISTS
    if (next.is(LPAREN) || (next.is(KEY_NOT) ? next.next() : next).spells(KEY_EXISTS))
        return false;
    // A name that has been typed only so far: SELECT a, update| FROM t
    if (next.isIn({COMMA, KEY_AS}) || followsOperand(next) || (next.is(KEY_FROM) && !word.is(KEY_DELETE)))
        return false;
    return word.startsLine() || endsOperand(previous) || next.isIn({IDENT, KEY_INTO, KEY_TABLE});
}

/** True when one of the `lineStarters` is no name, by its layout and the words after it. `first` may be its label. */
bool CommonLandmarks::beginsLineOfBlock(const Word &word, const Word &first) const {
    const Word &previous = first.previous();
    if (!word.spellsOneOf(sets.lineStarters) || previous.has(EndsBranch | EndsStatement) || !first.startsLine())
        return false;
    const Word &next = word.next();
    const Word &after = next.next();
    switch (word.keyword()) {
    case KEY_BEGIN:
    case KEY_LOOP:
    case KEY_REPEAT: // they have a line each
        return !inCase() && next.startsLine() && !next.spellsOneOf({KEY_ATOMIC, KEY_LOOP}) &&
               (next.isIn({IDENT, RESERVED, KEY_SELECT, KEY_WITH, KEY_SET, KEY_NULL, KEY_CASE, KEY_FOR, LSHIFT}) ||
                next.isIn((sets.starters | sets.holders | sets.statementWords) - TokenSet{KEY_DESC}) ||
                (next.is(LPAREN) && after.isIn(sets.queryStart)));
    case KEY_DECLARE:
        return next.is(IDENT) && after.is(IDENT);
    case KEY_FOR: // but FOR UPDATE, FOR VALUES IN (1)
        return next.is(IDENT) && after.is(KEY_IN) && !next.spells(KEY_VALUES);
    }
    if (next.is(LPAREN)) // IF (a) THEN, but if(a, b, c)
        return !inCase() && next.opensPair() && next.after().spellsOneOf(sets.loopBodyWords | TokenSet{KEY_THEN});
    // IF NOT EXISTS t    if NOT IN (1)
    const Word &operand = next.is(KEY_NOT) ? after : next;
    if (!beginsOperand(operand) || (operand.spells(KEY_EXISTS) && !operand.next().is(LPAREN)))
        return false;
    // Where a name is due it may be one, with its alias: FROM raise r WHERE
    return isComplete(previous) || previous.is(PERIOD) ||
           !(after.is(COMMA) || after.spellsOneOf(tableEnd) || after.has(EndsStatement));
}
