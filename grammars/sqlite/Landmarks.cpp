#include "grammars/sqlite/Landmarks.h"

namespace sqlite {

void Landmarks::classify(Word &word) {
    const Word &next = word.next();
    const Word &previous = word.previous();
    if (word.keyword() == 0)
        return;
    if (previous.is(COLON) && word.touchesPrevious()) // LIMIT :limit
        return treatAsName(word);
    switch (word.keyword()) {
    case KEY_BEGIN:
        if (beginsTriggerBlock(word)) {
            word.setTypeToKeyword();
            word.mark(BeginsStatement);
        }
        break;
    case KEY_END:
        if (clause() == KEY_ORDER && previous.is(COMMA) && !word.startsLine()) // ORDER BY start, end;
            return;
        // Both semicolons are missing: FROM t END SELECT 1
        if (!inCase() && !word.has(InParentheses) && isComplete(previous) &&
            (next.is(KEY_SELECT) || next.isIn(sets.starters)))
            word.mark(EndsBranch);
        break;
    case KEY_LEFT:
    case KEY_RIGHT:
    case KEY_FULL:
    case KEY_INNER:
    case KEY_CROSS:
    case KEY_NATURAL: // WHERE left > 1, FROM left l
        if (!word.is(IDENT) && (followsOperand(next) || (previous.isIn(tableEnd) && next.is(IDENT))))
            hideKeyword(word);
        break;
    }
    if (isKeyword(word))
        word.setTypeToKeyword();
    CommonLandmarks::classify(word);
}

/** For a word that is a name in any other neighbours. */
bool Landmarks::isKeyword(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    switch (word.keyword()) {
    case KEY_UNION:
    case KEY_INTERSECT:
    case KEY_EXCEPT: // also while the query after it is still to be typed
        return next.isIn({KEY_ALL, KEY_VALUES}) || (endsOperand(previous) && !next.isIn(tableEnd));
    case KEY_BY:
        return previous.isIn({KEY_GROUP, KEY_ORDER, KEY_INDEXED});
    case KEY_ASC:
    case KEY_DESC: // but SELECT title desc FROM t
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

/** True after CREATE TRIGGER, up to its BEGIN. */
bool Landmarks::inTriggerHead() const {
    const Word &kind = statementStart().next();
    return statementStart().is(KEY_CREATE) &&
           (kind.spellsOneOf({KEY_TEMP, KEY_TEMPORARY}) ? kind.next() : kind).spells(KEY_TRIGGER);
}

/** The trigger, its table and their columns may be called begin too. */
bool Landmarks::beginsTriggerBlock(const Word &begin) const {
    const Word &next = begin.next();
    const Word &previous = begin.previous();
    bool isName =
        previous.spells(KEY_TRIGGER) || (previous.is(KEY_EXISTS) && previous.previous().previous().is(KEY_IF));
    return inTriggerHead() && !begin.has(InParentheses) && !isName && !followsOperand(next) && !next.is(COMMA) &&
           !next.spellsOneOf({KEY_ON, KEY_FOR, KEY_BEGIN});
}

bool Landmarks::beginsStatement(const Word &word) const {
    const Word &next = word.next();
    if (next.is(KEY_OR) && next.next().spellsOneOf({KEY_ROLLBACK, KEY_ABORT, KEY_FAIL, KEY_IGNORE, KEY_REPLACE}))
        return word.isIn({KEY_INSERT, KEY_UPDATE});
    // AFTER INSERT ON t, BEFORE UPDATE OF a
    bool looksLikeEvent = word.previous().spellsOneOf({KEY_BEFORE, KEY_AFTER, KEY_OF}) ||
                          next.spellsOneOf({KEY_ON, KEY_OF, KEY_BEGIN}) || next.has(EndsStatement);
    return !(looksLikeEvent && inTriggerHead()) && CommonLandmarks::beginsStatement(word);
}

} // namespace sqlite
