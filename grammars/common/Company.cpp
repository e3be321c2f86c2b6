#include "grammars/common/Company.h"

Company::Company(const WordSets &sets)
    : sets(sets), queryEnd(sets.setOperators | TokenSet{KEY_SELECT}), clauseStart(queryEnd | sets.clauses),
      itemEnd(clauseStart | TokenSet{COMMA}), tableEnd(itemEnd | sets.joinWords | TokenSet{KEY_ON, KEY_USING}),
      operandEnds(sets.values | sets.operandEnds | sets.intervalUnits) {}

bool Company::isComplete(const Word &word) const {
    return endsOperand(word) || word.isIn({KEY_ASC, KEY_DESC, RESERVED});
}

bool Company::beginsOperand(const Word &word) const {
    static constexpr TokenSet Openers = {LPAREN, RESERVED, KEY_NOT, KEY_EXISTS, KEY_CASE, KEY_INTERVAL, KEY_ALL};
    if (word.is(COLON)) // :n, but not that of a label
        return !word.touchesPrevious();
    return (word.isIn(sets.values) || word.isIn(Openers)) && !word.spellsOneOf(tableEnd) &&
           !word.spellsOneOf({KEY_END, KEY_DO, KEY_LOOP});
}

bool Company::followsOperand(const Word &word) const {
    static constexpr TokenSet Followers = {
        PERIOD,      DOUBLE_COLON,  ASSIGN,    ASTERISK,   SOLIDUS,  PERCENT,  PLUS,   MINUS,
        BIT_AND,     BIT_OR,        BIT_XOR,   AND,        OR,       EQUAL,    LESS,   GREATER,
        LESS_EQUAL,  GREATER_EQUAL, NOT_EQUAL, NULL_EQUAL, OPERATOR, KEY_AND,  KEY_OR, KEY_IS,
        KEY_BETWEEN, KEY_IN,        KEY_LIKE,  KEY_WHEN,   KEY_THEN, KEY_ELSE, RSHIFT};
    return word.isIn(Followers) || (word.is(KEY_NOT) && word.next().isIn({KEY_IN, KEY_LIKE, KEY_BETWEEN}));
}

bool Company::beginsQuery(const Word &word) const {
    if (!word.isIn(sets.queryStart))
        return false;
    if (!word.is(KEY_WITH) || word.previous().has(EndsStatement) || word.previous().isIn({LPAREN, KEY_AS}))
        return true;
    const Word &name = word.next();
    const Word &behindColumns = name.next().is(LPAREN) ? name.next().behind() : name.next();
    bool lacksQuery = name.next().is(LPAREN) && behindColumns.isIn({COMMA, KEY_SELECT}); // WITH c (a) SELECT
    return name.spells(KEY_RECURSIVE) || (name.is(IDENT) && (behindColumns.is(KEY_AS) || lacksQuery));
}

bool Company::mayBeginBlock(const Word &word) const {
    const Word &next = word.next();
    return word.spells(KEY_BEGIN) && !next.isIn({SEMICOLON, COMMA, RPAREN, COLON, KEY_FROM}) && !followsOperand(next) &&
           (!next.spellsOneOf({KEY_WORK, KEY_TRANSACTION}) || isTarget(next));
}
