#include "grammars/mysql/LookAhead.h"

namespace mysql {

// ---- definitions

/** True after the first word of CURRENT_USER(), root@127.0.0.1 or root@db-1.example.com, where `1.` is a FLOAT. */
static bool continuesAccount(const Word &word) {
    const Word &previous = word.previous();
    return word.isIn({LPAREN, VARIABLE, PERIOD, MINUS}) || previous.isIn({PERIOD, MINUS}) ||
           (previous.is(FLOAT) && word.touchesPrevious());
}

/** The word after OR REPLACE, TEMPORARY, ALGORITHM = MERGE, DEFINER = root@localhost, SQL SECURITY INVOKER. */
const Word &LookAhead::afterOptions(const Word &first) const {
    const Word *word = &first;
    int wordsLeftInOption = 0;
    for (; !endsStatement(*word); word = &word->after()) {
        if (wordsLeftInOption > 0)
            --wordsLeftInOption;
        else if (word->spellsOneOf({KEY_ALGORITHM, KEY_DEFINER, KEY_SQL}))
            wordsLeftInOption = 2;
        else if (!continuesAccount(*word) && !word->spellsOneOf({KEY_OR, KEY_REPLACE, KEY_TEMPORARY, KEY_AGGREGATE}))
            break;
    }
    return *word;
}

TokenType LookAhead::created() const {
    if (!next().is(KEY_CREATE))
        return 0;
    TokenType kind = afterOptions(next(2)).keyword();
    return (kind == KEY_VIEW || kind == KEY_FUNCTION) && version() < 50001 ? 0 : kind;
}

void LookAhead::skipToCreated() {
    words.goTo(afterOptions(next()));
    expect({KEY_FUNCTION});
}

// ---- stored programs and blocks

bool LookAhead::atBlock() const {
    const Word &first = afterLabel(next());
    return beginsAnyBlock(first) && !(first.is(KEY_REPEAT) && version() < 50000);
}

bool LookAhead::beginsBody(const Word &word) const {
    static constexpr TokenSet Bodies = {KEY_INSERT, KEY_REPLACE, KEY_UPDATE, KEY_DELETE, KEY_DO,
                                        KEY_CREATE, KEY_SET,     KEY_RETURN, KEY_CALL,   KEY_BEGIN};
    return leadsToQuery(word) || word.spellsOneOf(Bodies) || word.spellsOneOf(sets.blockWords) || word.next().is(COLON);
}

void LookAhead::skipReturnType() {
    static constexpr TokenSet Characteristics = {KEY_COMMENT, KEY_LANGUAGE, KEY_NOT,      KEY_DETERMINISTIC,
                                                 KEY_NO,      KEY_READS,    KEY_CONTAINS, KEY_MODIFIES,
                                                 KEY_SQL,     KEY_SONAME};
    skipUntil([this](const Word &word) { return beginsBody(word) || word.spellsOneOf(Characteristics); });
}

void LookAhead::skipToBody() {
    skipUntil([this](const Word &word) { return beginsBody(word); });
    words.goTo(afterLabel(next()));
}

void LookAhead::skipType() {
    if (at(KEY_CONDITION) || atCursor())
        return;
    if (!inBlock())
        return CommonLookAhead::skipType();
    // A DECLARE has its names before the type, so none follows an unclosed parenthesis.
    skipElement([this](const Word &word) { return endsDeclaration(word); }, [](const Word &) { return false; });
}

// ---- changes of data

void LookAhead::skipToRows() {
    skipUntil([this](const Word &word) {
        // INSERT INTO t VALUE (1), but INSERT INTO value (a)
        bool isValue = word.spells(KEY_VALUE) && word.previous().isIn({IDENT, RPAREN});
        return isValue || word.isIn({KEY_VALUES, KEY_SET}) || word.has(EndsQuery) || atQuery();
    });
    if (!next().has(EndsStatement))
        expect({KEY_VALUE});
}

/** True at the FROM of `DELETE | FROM a JOIN b`, where the tables that lose rows are still to be typed. */
static bool readsJoin(const Word &from, const CommonLookAhead &ahead) {
    bool isJoined = false;
    for (const Word *word = &from.next(); !word->isIn(ahead.clauseStart) && !ahead.endsPart(*word);
         word = &word->after()) {
        if (word->is(KEY_USING) && !isJoined)
            return false;
        isJoined = isJoined || word->isIn(Words.joinWords);
    }
    return isJoined;
}

void LookAhead::skipToTables() {
    while (next().isIn({KEY_LOW_PRIORITY, KEY_IGNORE}) || (at(KEY_QUICK) && !next(2).is(COMMA)))
        skipWord();
    if (!next().is(KEY_FROM)) {
        skipToClause();
    } else if (!readsJoin(next(), *this)) {
        skipWord();
        skipTo(clauseStart | TokenSet{KEY_USING});
    }
}

} // namespace mysql
