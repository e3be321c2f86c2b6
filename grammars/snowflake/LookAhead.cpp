#include "grammars/snowflake/LookAhead.h"

#include "frame/ParserState.h"
#include "frame/ReservedWords.h"

namespace snowflake {

// ---- definitions

static constexpr TokenSet ProgramOptions = {KEY_OR, KEY_REPLACE, KEY_ALTER, KEY_TEMP, KEY_TEMPORARY, KEY_SECURE};

TokenType LookAhead::createdKind() const {
    static constexpr TokenSet Options =
        ProgramOptions | TokenSet{KEY_GLOBAL, KEY_LOCAL,    KEY_VOLATILE, KEY_TRANSIENT, KEY_DYNAMIC,
                                  KEY_EVENT,  KEY_EXTERNAL, KEY_HYBRID,   KEY_ICEBERG};
    return createdAfter(Options);
}

bool LookAhead::atProgram() const {
    if (!TokenSet{KEY_PROCEDURE, KEY_FUNCTION}.has(createdAfter(ProgramOptions)))
        return false;
    const Word *kind = &next();
    while (!kind->spellsOneOf({KEY_PROCEDURE, KEY_FUNCTION}))
        kind = &kind->next();
    bool hasIfNotExists = kind->next(2).is(KEY_NOT);
    const Word &name = lastPart(hasIfNotExists ? kind->next(4) : kind->next());
    // A reserved word is the name only if a parenthesis follows. Otherwise the name has not been typed yet.
    return !name.next().is(LPAREN) || !is_reserved_word(&owner, name.text());
}

void LookAhead::skipToCreated() {
    skipAll(ProgramOptions);
    beginRoutine();
}

/** In the position where a name is declared, CASE and WHEN are names. */
void LookAhead::expectName() {
    if (next().isIn({KEY_CASE, KEY_WHEN}))
        treatAsName(next());
}

void LookAhead::beginParameter() {
    skipAll({KEY_IN, KEY_OUT, KEY_INOUT});
    expectName();
}

/** True at the AS before the body, or at the first word of the body if AS is missing. */
bool LookAhead::beginsBody(const Word &word) const {
    if (word.is(KEY_AS))
        return !word.previous().spells(KEY_EXECUTE);
    return beginsBlock(word) || word.spells(KEY_DECLARE);
}

bool LookAhead::endsReturnType(const Word &word) const {
    return word.spells(KEY_LANGUAGE) || (word.spells(KEY_EXECUTE) && word.next().is(KEY_AS)) || beginsBody(word);
}

void LookAhead::skipToReturns() {
    skipUntil([this](const Word &word) { return word.spells(KEY_RETURNS) || endsReturnType(word); });
}

void LookAhead::skipReturnType() {
    skipUntil([this](const Word &word) { return endsReturnType(word); });
}

void LookAhead::skipToBody() {
    bool isSql = true;
    skipUntil([&](const Word &word) {
        if (word.spells(KEY_LANGUAGE) && word.next().is(IDENT) && !word.next().spells(KEY_EXECUTE))
            isSql = word.next().spells(KEY_SQL);
        return beginsBody(word);
    });
    skipAll({KEY_AS});
    if (!isSql && next().is(STRING))
        skipWord();
}

void LookAhead::skipAfterBody() {
    if (!beginsBlock(next()) && !at(KEY_DECLARE))
        skipRest();
}

// ---- declarations and blocks

bool LookAhead::atDeclaration() const {
    bool isVariableNamedEnd = next().is(IDENT) && at(KEY_END) && next(2).isIn({IDENT, ASSIGN});
    return isVariableNamedEnd || CommonLookAhead::atDeclaration();
}

void LookAhead::beginDeclaration() {
    CommonLookAhead::beginDeclaration();
    expectName();
}

/** RETURNS ends the last parameter if the closing parenthesis is missing. */
bool LookAhead::endsParameter(const Word &word) const {
    return endsDeclaration(word) || (word.spells(KEY_RETURNS) && !word.has(InParentheses));
}

void LookAhead::skipType() {
    const Word &beforeName = last().previous();
    bool isVariable = !beforeName.has(InParentheses) && (beforeName.is(SEMICOLON) || beforeName.spells(KEY_DECLARE));
    if (!isVariable)
        skipDeclared([this](const Word &word) { return endsParameter(word); });
    else if (!next().is(ASSIGN) && !at(KEY_DEFAULT) && !atCursor())
        skipDeclaration();
}

bool LookAhead::atBlock() const {
    bool isCaseAtStartOfBody = next().is(KEY_CASE) && last().text().empty() && stateOf(owner).isQuotedBody;
    if (!isCaseAtStartOfBody)
        return beginsAnyBlock(next());
    // The body of a function may be a single CASE expression. Unlike a CASE statement, it contains no semicolon.
    const Word *word = &next(2);
    while (!endsStatement(*word))
        word = &word->after();
    return !word->isEndOfText();
}

bool LookAhead::beginsBlock(const Word &word) const {
    return mayBeginBlock(word) && (!word.next().spellsOneOf({KEY_NAME, KEY_CURSOR}) || isTarget(word.next()));
}

void LookAhead::skipToTaskBlock() {
    skipUntil([](const Word &word) { return word.is(KEY_AS); });
    skipAll({KEY_AS});
    if (!beginsBlock(next()) && !at(KEY_DECLARE))
        skipRest();
}

bool LookAhead::atBlockEnd() const {
    return CommonLookAhead::atBlockEnd() ||
           (blocks.innermost == KEY_CASE && next().is(KEY_END) && blockClosedBy(next()) == KEY_BEGIN);
}

void LookAhead::skipEndLabel() {
    if (blocks.innermost == KEY_LOOP || blocks.innermost == KEY_REPEAT)
        CommonLookAhead::skipEndLabel();
    else if (next().isIn(sets.blockWords))
        skipWord();
}

// ---- DML statements

bool LookAhead::atMultiTable() const {
    return next(at(KEY_OVERWRITE) ? 2 : 1).spellsOneOf({KEY_ALL, KEY_FIRST});
}

void LookAhead::skipToSource() {
    skipUntil([this](const Word &word) {
        if (!word.has(OpensQuery))
            return beginsQuery(word);
        // A query in parentheses is the source unless more of the WHEN and INTO clauses follows it.
        const Word &after = word.after();
        return !word.opensPair() || endsStatement(after) ||
               after.isIn(clauseStart - TokenSet{KEY_INTO} - sets.queryStart);
    });
}

// ---- queries and tables

void LookAhead::skipTop() {
    if (at(KEY_TOP) && next(2).is(INTEGER))
        words.goTo(next(3));
}

bool LookAhead::atStarWithClauses() const {
    const Word &star = lastPart(next());
    return star.is(ASTERISK) && !endsItem(star.next());
}

void LookAhead::skipToStarClause() {
    static constexpr TokenSet StarClauses = {KEY_REPLACE, KEY_RENAME};
    skipUntil([this](const Word &word) { return word.spellsOneOf(StarClauses) || endsItem(word); });
    expect(StarClauses);
}

bool LookAhead::atTableFunction() const {
    const Word &name = lastPart(next());
    return last().is(KEY_LATERAL) || (name.is(IDENT) && name.next().isIn({LPAREN, OPERATOR}));
}

void LookAhead::skipTableClauses() {
    static constexpr TokenSet Clauses = {KEY_AT,      KEY_BEFORE,          KEY_CHANGES,         KEY_END, KEY_PIVOT,
                                         KEY_UNPIVOT, KEY_MATCH_RECOGNIZE, KEY_MATCH_CONDITION, KEY_WITH};
    while (next().spellsOneOf(Clauses)) {
        bool hasNullsOption = at(KEY_UNPIVOT) && next(3).spells(KEY_NULLS); // UNPIVOT INCLUDE NULLS (
        const Word &open = hasNullsOption ? next(4) : next(2);
        if (!open.is(LPAREN))
            return;
        words.goTo(afterParentheses(open));
    }
}

void LookAhead::skipStartWith() {
    skipRestOfTable({KEY_START});
    if (next().is(KEY_START))
        skipTo(tableEnd - TokenSet{COMMA});
}

} // namespace snowflake
