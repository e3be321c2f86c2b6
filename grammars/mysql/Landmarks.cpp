#include "grammars/mysql/Landmarks.h"

#include "frame/text/ScriptText.h"

namespace mysql {

void Landmarks::classify(Word &word) {
    Word &next = word.next();
    const Word &previous = word.previous();
    switch (word.keyword()) {
    case KEY_ON: // ON DUPLICATE KEY UPDATE
        if (next.spells(KEY_DUPLICATE) && next.next().is(KEY_KEY))
            word.mark(EndsQuery);
        break;
    case KEY_WITH: // WITH CASCADED CHECK OPTION
        if (next.spellsOneOf({KEY_CHECK, KEY_CASCADED, KEY_LOCAL}))
            word.mark(EndsQuery);
        break;
    case KEY_SET: // not a clause in CHARACTER SET utf8, or in the type SET('a', 'b')
        if (previous.is(KEY_CHARACTER) || (next.is(LPAREN) && next.next().is(STRING)))
            hideKeyword(word);
        break;
    case KEY_FOR: // an index hint, not a clause: USE INDEX FOR ORDER BY (i)
        if (previous.isIn({KEY_INDEX, KEY_KEY}) && next.isIn({KEY_JOIN, KEY_ORDER, KEY_GROUP})) {
            hideKeyword(word);
            hideKeyword(next);
        }
        break;
    case KEY_PARTITION: // t PARTITION (p)
        if (next.is(LPAREN) && previous.is(IDENT))
            word.setTypeToKeyword();
        break;
    case KEY_MEMBER: // a MEMBER OF (b)
        if (next.spells(KEY_OF) && endsOperand(previous)) {
            hideKeyword(word, HiddenAs::Operator);
            hideKeyword(next, HiddenAs::Operator);
        }
        break;
    }
    CommonLandmarks::classify(word);
}

bool Landmarks::beginsStatement(const Word &word) const {
    // REPLACE INTO t, but not LOAD DATA INFILE 'a' REPLACE INTO TABLE t
    if (word.is(KEY_REPLACE) && (!word.startsLine() || word.next(2).is(KEY_TABLE)))
        return false;
    // CREATE TABLE t (a INT) REPLACE SELECT a FROM u
    if (word.is(KEY_REPLACE) && statementStart().is(KEY_CREATE) && word.next().isIn({KEY_SELECT, KEY_WITH}))
        return false;
    // ANALYZE TABLE t UPDATE HISTOGRAM ON a, b
    if (word.is(KEY_UPDATE) && statementStart().spells(KEY_ANALYZE) && isWord(word.next().text(), "HISTOGRAM"))
        return false;
    // The UPDATE of ON DUPLICATE KEY UPDATE continues the INSERT.
    return !word.previous(2).spells(KEY_DUPLICATE) && CommonLandmarks::beginsStatement(word);
}

} // namespace mysql
