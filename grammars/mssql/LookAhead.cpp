#include "grammars/mssql/LookAhead.h"

#include "frame/text/ScriptText.h"

namespace mssql {

// ---- stored programs and blocks

void LookAhead::skipProcedureNumber() {
    // `Landmarks` has turned this semicolon into an operator.
    if (next().text() == ";" && !next().has(EndsStatement))
        words.goTo(next(3));
}

bool LookAhead::atParameter() const {
    const Word *beforeName = &last().previous();
    while (beforeName->is(PERIOD) && beforeName->previous().is(IDENT))
        beforeName = &beforeName->previous(2);
    return atName() && !at(KEY_RETURNS) && !beforeName->is(KEY_TRIGGER);
}

void LookAhead::skipType() {
    // The AS of `@a AS INT` is part of the parameter, but that of `@a AS SELECT` or `@a AS (SELECT` begins the body.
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
                [this](const Word &word) { return looksLikeDeclaration(word) && isVariable(word); });
}

void LookAhead::skipToBody() {
    skipUntil([](const Word &word) { return word.is(KEY_AS) && !word.previous().isIn({KEY_EXEC, KEY_EXECUTE}); });
    if (next().is(KEY_AS))
        skipWord();
}

bool LookAhead::endsBranch(const Word &word) const {
    if (word.isIn({KEY_CREATE, KEY_ALTER}))
        return inBlock() && definedKind(word).isIn(Programs);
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

// ---- DML statements

/** Returns the keyword of the DML statement that begins at `first`, with or without a WITH clause; 0 if none does. */
TokenType LookAhead::dmlAt(const Word &first) const {
    if (!first.is(KEY_WITH))
        return first.isIn(DmlKeywords) ? first.type() : 0;
    auto isUnclosed = [](const Word &word) { return word.is(LPAREN) && !word.opensPair(); };
    const Word *word = &first.next();
    while (!endsStatement(*word) && !word->isIn(DmlKeywords | sets.queryStart) && !isUnclosed(*word))
        word = &word->after();
    return word->isIn(DmlKeywords) && !endsStatement(*word) ? word->type() : 0;
}

bool LookAhead::beginsKnownDml(const Word &first) const {
    TokenType keyword = dmlAt(first);
    return keyword == KEY_MERGE ? version() >= FirstVersionWithMerge : keyword != 0;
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

/** True at the first word of a table hint: NOLOCK, INDEX (i). */
static bool isTableHint(const Word &word) {
    return isWord(word.text(), "SPATIAL_WINDOW_MAX_CELLS") ||
           isOneOf(word.text(),
                   {"FASTFIRSTROW",    "FORCESCAN",       "FORCESEEK",      "HOLDLOCK",      "IGNORE_CONSTRAINTS",
                    "IGNORE_TRIGGERS", "INDEX",           "KEEPDEFAULTS",   "KEEPIDENTITY",  "NOEXPAND",
                    "NOLOCK",          "NOWAIT",          "PAGLOCK",        "READCOMMITTED", "READCOMMITTEDLOCK",
                    "READPAST",        "READUNCOMMITTED", "REPEATABLEREAD", "ROWLOCK",       "SERIALIZABLE",
                    "SNAPSHOT",        "TABLOCK",         "TABLOCKX",       "UPDLOCK",       "XLOCK"});
}

/** True for a parenthesis with nothing but table hints in it: `t (NOLOCK, INDEX (i)) x`. They are no arguments. */
static bool enclosesHints(const Word &open) {
    if (!open.opensPair())
        return false;
    const Word *word = &open.next();
    while (isTableHint(*word)) {
        word = &word->next();
        if (word->is(EQUAL)) // INDEX = i
            word = &word->next().after();
        word = &Neighbours::afterParentheses(*word); // FORCESEEK (i (a))
        word = word->is(COMMA) ? &word->next() : word;
    }
    return word == &open.partner() && word != &open.next();
}

bool LookAhead::atTableFunction() const {
    if (next().is(RESERVED)) // OPENQUERY( and other reserved words that are not in the vocabulary
        return next().keyword() == 0 && next(2).is(LPAREN);
    return atCall() && !enclosesHints(lastPart(next()).next());
}

/** True if the word belongs to FOR SYSTEM_TIME: AS OF @d, BETWEEN @a AND @b, CONTAINED IN (@a, @b) or ALL. */
static bool continuesSystemTime(const Word &word) {
    return isOneOf(word.previous().text(), {"SYSTEM_TIME", "AS", "OF", "FROM", "BETWEEN", "IN", "AND", "TO"}) ||
           word.isIn({KEY_AND, KEY_TO, KEY_IN});
}

void LookAhead::skipTableOptions() {
    // `Landmarks` has given the type RESERVED to the FOR of FOR SYSTEM_TIME and to the WITH before table hints.
    if (at(KEY_FOR) && next().is(RESERVED)) {
        words.goTo(next(3));
        while (!endsItem(next()) && !atJoin() && continuesSystemTime(next()))
            skipWord();
    }
    if (at(KEY_WITH) && next().is(RESERVED) && next(2).opensPair())
        words.goTo(next(2).after());
    else if (enclosesHints(next()))
        skipWord();
}

} // namespace mssql
