#include "grammars/sqlite/Landmarks.h"

namespace sqlite {

void Landmarks::classify(Word &word) {
    const Word &next = word.next();
    const Word &previous = word.previous();
    if (word.keyword() == 0)
        return;
    if (previous.is(COLON) && word.touchesPrevious()) // a bind variable: LIMIT :limit
        return treatAsName(word);
    switch (word.keyword()) {
    case KEY_BEGIN:
        if (beginsTriggerBlock(word)) {
            word.setTypeToKeyword();
            word.mark(BeginsStatement);
        }
        break;
    case KEY_END:
        if (clause() == KEY_ORDER && previous.is(COMMA) && !word.startsLine()) // a column: ORDER BY start, end;
            return;
        // The semicolons before and after END are both missing: FROM t END SELECT 1
        if (bool precedesStatement = next.is(KEY_SELECT) || next.isIn(sets.starters);
            precedesStatement && isComplete(previous) && !inCase() && !word.has(InParentheses))
            word.mark(EndsBranch);
        break;
    case KEY_LEFT:
    case KEY_RIGHT:
    case KEY_FULL:
    case KEY_INNER:
    case KEY_CROSS:
    case KEY_NATURAL: // used as a name, not as a join: WHERE left > 1, FROM left l
        if (!word.is(IDENT) && (followsOperand(next) || (previous.isIn(tableEnd) && next.is(IDENT))))
            hideKeyword(word);
        break;
    }
    if (isKeyword(word))
        word.setTypeToKeyword();
    CommonLandmarks::classify(word);
}

/** True when the neighbours show that the word is a keyword. In any other position these words are names. */
bool Landmarks::isKeyword(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    switch (word.keyword()) {
    case KEY_UNION:
    case KEY_INTERSECT:
    case KEY_EXCEPT: // even if the query after it has not been typed yet
        return next.isIn({KEY_ALL, KEY_VALUES}) || (endsOperand(previous) && !next.isIn(tableEnd));
    case KEY_BY:
        return previous.isIn({KEY_GROUP, KEY_ORDER, KEY_INDEXED});
    case KEY_ASC:
    case KEY_DESC: // an alias in SELECT title desc FROM t
        return (clause() == KEY_ORDER || clause() == KEY_GROUP) && isComplete(previous);
    case KEY_INDEXED: // t INDEXED BY i
        return next.spells(KEY_BY) || (clause() == KEY_FROM && endsOperand(previous));
    case KEY_REPLACE:
        return next.is(KEY_INTO);
    case KEY_TRIGGER:
    case KEY_VIEW:
        return (previous.spellsOneOf({KEY_TEMP, KEY_TEMPORARY}) ? previous.previous() : previous).is(KEY_CREATE);
    default:
        return false;
    }
}

// ---- triggers

/** True in the header of CREATE TRIGGER, which ends at its BEGIN. */
bool Landmarks::inTriggerHeader() const {
    const Word &kind = statementStart().next();
    return statementStart().is(KEY_CREATE) &&
           (kind.spellsOneOf({KEY_TEMP, KEY_TEMPORARY}) ? kind.next() : kind).spells(KEY_TRIGGER);
}

/** True at the BEGIN of a trigger's body. The trigger, its table and the columns may also be named begin. */
bool Landmarks::beginsTriggerBlock(const Word &begin) const {
    if (!inTriggerHeader() || begin.has(InParentheses))
        return false;
    const Word &next = begin.next();
    const Word &previous = begin.previous();
    bool followsIfNotExists = previous.is(KEY_EXISTS) && previous.previous(2).is(KEY_IF);
    bool namesTrigger = previous.spells(KEY_TRIGGER) || followsIfNotExists;
    bool namesTableOrColumn = followsOperand(next) || next.is(COMMA) || next.spellsOneOf({KEY_ON, KEY_FOR, KEY_BEGIN});
    return !namesTrigger && !namesTableOrColumn;
}

bool Landmarks::beginsStatement(const Word &word) const {
    const Word &next = word.next();
    // INSERT OR IGNORE, UPDATE OR FAIL
    if (next.is(KEY_OR) && next.next().spellsOneOf({KEY_ROLLBACK, KEY_ABORT, KEY_FAIL, KEY_IGNORE, KEY_REPLACE}))
        return word.isIn({KEY_INSERT, KEY_UPDATE});
    return CommonLandmarks::beginsStatement(word);
}

} // namespace sqlite
