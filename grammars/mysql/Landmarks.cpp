#include "grammars/mysql/Landmarks.h"

namespace mysql {

void Landmarks::tell(Word &word) {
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
    case KEY_SET: // CHARACTER SET utf8, and the type SET('a', 'b')
        if (previous.is(KEY_CHARACTER) || (next.is(LPAREN) && next.next().is(STRING)))
            word.becomeOnly(RESERVED);
        break;
    case KEY_FOR: // USE INDEX FOR ORDER BY (i)
        if (previous.isIn({KEY_INDEX, KEY_KEY}) && next.isIn({KEY_JOIN, KEY_ORDER, KEY_GROUP})) {
            word.becomeOnly(RESERVED);
            next.becomeOnly(RESERVED);
        }
        break;
    case KEY_PARTITION: // t PARTITION (p)
        if (next.is(LPAREN) && previous.is(IDENT))
            word.becomeKeyword();
        break;
    case KEY_MEMBER: // a MEMBER OF (b)
        if (next.spells(KEY_OF) && endsOperand(previous)) {
            word.becomeOnly(OPERATOR);
            next.becomeOnly(OPERATOR);
        }
        break;
    }
    CommonLandmarks::tell(word);
}

bool Landmarks::beginsStatement(const Word &word) const {
    return !word.previous().is(KEY_KEY) && CommonLandmarks::beginsStatement(word);
}

} // namespace mysql
