#include "grammars/mysql/LookAhead.h"

namespace mysql {

// The first server versions in which these constructs are parsed.
static constexpr int32_t FirstVersionWithRepeat = 50000;
static constexpr int32_t FirstVersionWithViewsAndFunctions = 50001;

// ---- definitions

/**
 * True at a word that continues an account name: CURRENT_USER(), root@127.0.0.1, or root@db-1.example.com, where the
 * lexer reads `1.` as a FLOAT.
 */
static bool continuesAccount(const Word &word) {
    const Word &previous = word.previous();
    return word.isIn({LPAREN, VARIABLE, PERIOD, MINUS}) || previous.isIn({PERIOD, MINUS}) ||
           (previous.is(FLOAT) && word.touchesPrevious());
}

/**
 * Returns the first word after the options of CREATE, such as OR REPLACE, TEMPORARY, ALGORITHM = MERGE, DEFINER =
 * root@localhost and SQL SECURITY INVOKER.
 */
const Word &LookAhead::afterOptions(const Word &first) const {
    static constexpr int WordsAfterOptionName = 2; // `= MERGE`, `SECURITY INVOKER`
    const Word *word = &first;
    int wordsLeftInOption = 0;
    for (; !endsStatement(*word); word = &word->after()) {
        if (wordsLeftInOption > 0)
            --wordsLeftInOption;
        else if (word->spellsOneOf({KEY_ALGORITHM, KEY_DEFINER, KEY_SQL}))
            wordsLeftInOption = WordsAfterOptionName;
        else if (!continuesAccount(*word) && !word->spellsOneOf({KEY_OR, KEY_REPLACE, KEY_TEMPORARY, KEY_AGGREGATE}))
            break;
    }
    return *word;
}

TokenType LookAhead::created() const {
    if (!next().is(KEY_CREATE))
        return 0;
    TokenType kind = afterOptions(next(2)).keyword();
    bool isUnsupported = (kind == KEY_VIEW || kind == KEY_FUNCTION) && version() < FirstVersionWithViewsAndFunctions;
    return isUnsupported ? 0 : kind;
}

void LookAhead::skipToCreated() {
    words.goTo(afterOptions(next()));
    expect({KEY_FUNCTION});
}

// ---- stored programs and blocks

bool LookAhead::atBlock() const {
    const Word &first = afterLabel(next());
    return beginsAnyBlock(first) && !(first.is(KEY_REPEAT) && version() < FirstVersionWithRepeat);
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
    // A DECLARE lists all its names before the type, so no comma after an unclosed parenthesis begins a variable.
    skipElement([this](const Word &word) { return endsDeclaration(word); }, [](const Word &) { return false; });
}

// ---- DML statements

void LookAhead::skipToRows() {
    skipUntil([this](const Word &word) {
        // VALUE is a keyword in `INSERT INTO t VALUE (1)`, but a table name in `INSERT INTO value (a)`.
        bool isValue = word.spells(KEY_VALUE) && word.previous().isIn({IDENT, RPAREN});
        return isValue || word.isIn({KEY_VALUES, KEY_SET}) || word.has(EndsQuery) || atQuery();
    });
    expect({KEY_VALUE});
}

/**
 * True if a join follows the FROM of a DELETE, as in `DELETE | FROM a JOIN b`, where the tables to delete from have not
 * been typed yet. False for `DELETE FROM a USING ...`.
 */
static bool precedesJoin(const Word &from, const CommonLookAhead &ahead) {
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
    } else if (!precedesJoin(next(), *this)) {
        skipWord();
        skipTo(clauseStart | TokenSet{KEY_USING});
    }
}

} // namespace mysql
