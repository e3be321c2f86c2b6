#include "grammars/mssql/LookAhead.h"

#include "frame/text/ScriptText.h"

namespace mssql {

// ---- stored programs and blocks

void LookAhead::skipNumber() {
    if (next().text() == ";" && !next().has(EndsStatement))
        words.goTo(next(3));
}

bool LookAhead::atParameter() const {
    const Word *before = &last().previous();
    while (before->is(PERIOD) && before->previous().is(IDENT))
        before = &before->previous(2);
    return atName() && !at(KEY_RETURNS) && !before->is(KEY_TRIGGER);
}

void LookAhead::skipType() {
    // @a AS INT, but the AS of `@a AS SELECT` and of `@a INT AS (SELECT` begins the body
    bool bodyFollows = endsStatement(next(2)) || next(2).has(LeadsToQuery);
    if (next().is(KEY_AS) && last().keyword() != KEY_RETURNS && !bodyFollows)
        skipWord();
    skipDeclared([](const Word &word) {
        return word.isIn({KEY_AS, KEY_FOR, KEY_ORDER}) || word.spellsOneOf({KEY_WITH, KEY_EXTERNAL}) ||
               (word.spells(KEY_RETURNS) && !word.has(InParentheses));
    });
}

void LookAhead::skipToNextVariable() {
    skipElement([](const Word &word) { return word.is(KEY_FOR) || word.has(EndsQuery); },
                [this](const Word &word) { return readsAsDeclaration(word) && word.text().front() == '@'; });
}

void LookAhead::skipToBody() {
    skipUntil([](const Word &word) { return word.is(KEY_AS) && !word.previous().isIn({KEY_EXEC, KEY_EXECUTE}); });
    if (next().is(KEY_AS))
        skipWord();
}

bool LookAhead::endsBranch(const Word &word) const {
    if (word.isIn({KEY_CREATE, KEY_ALTER}))
        return inBlock() && definedBy(word).isIn(Programs);
    return word.is(KEY_END) ? blocks.open.has(KEY_BEGIN) : CommonLookAhead::endsBranch(word);
}

void LookAhead::skipKindOfBlock() {
    if (next().spellsOneOf({KEY_TRY, KEY_CATCH, KEY_ATOMIC}) && !isTarget(next()))
        skipWord();
}

void LookAhead::skipToElse() {
    if (next().is(SEMICOLON) && next(2).is(KEY_ELSE))
        skipWord();
}

// ---- changes of data

/** The keyword of the change that begins at `first`, with or without a WITH clause; 0 when none does. */
TokenType LookAhead::dmlAt(const Word &first) const {
    if (!first.is(KEY_WITH))
        return first.isIn(DmlKeywords) ? first.type() : 0;
    const Word *word = &first.next();
    while (!endsStatement(*word) && !word->isIn(DmlKeywords | sets.queryStart) &&
           (!word->is(LPAREN) || word->opensPair()))
        word = &word->after();
    return word->isIn(DmlKeywords) && !endsStatement(*word) ? word->type() : 0;
}

bool LookAhead::beginsKnownDml(const Word &first) const {
    TokenType change = dmlAt(first);
    return change == KEY_MERGE ? version() >= 100000 : change != 0;
}

void LookAhead::skipToOutput() {
    skipUntil([this](const Word &word) { return word.isIn({KEY_OUTPUT, KEY_VALUES}) || atQuery(); });
}

// ---- queries and tables

void LookAhead::skipAfterQueries() {
    if (next().has(EndsQuery))
        skipRest();
}

void LookAhead::skipTopOptions() {
    skipAll({KEY_PERCENT});
    if (at(KEY_WITH) && next(2).spells(KEY_TIES) && !endsStatement(next()))
        words.goTo(next(3));
}

bool LookAhead::atTableFunction() const {
    if (next().is(RESERVED))
        return next().keyword() == 0 && next(2).is(LPAREN);
    return atCall();
}

void LookAhead::skipTableOptions() {
    if (at(KEY_FOR) && next().is(RESERVED)) {
        words.goTo(next(3));
        // AS OF @d    BETWEEN @a AND @b    CONTAINED IN (@a, @b)    ALL
        while (!endsItem(next()) && !atJoin() &&
               (isOneOf(last().text(), {"SYSTEM_TIME", "AS", "OF", "FROM", "BETWEEN", "IN", "AND", "TO"}) ||
                next().isIn({KEY_AND, KEY_TO, KEY_IN})))
            skipWord();
    }
    if (at(KEY_WITH) && next().is(RESERVED) && next(2).opensPair())
        words.goTo(next(2).after());
}

} // namespace mssql
