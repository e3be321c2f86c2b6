#include "grammars/oracle/Landmarks.h"

namespace oracle {

bool isReservedOnlyInSQL(const Word &word) {
    static constexpr TokenSet WithOwnType = {KEY_DELETE, KEY_EXISTS,  KEY_SET, KEY_TRIGGER, KEY_LEVEL, KEY_ROWID,
                                             KEY_ROWNUM, KEY_SYSDATE, KEY_UID, KEY_USER,    KEY_AUDIT};
    // PL/SQL also reserves a few of the RESERVED words. Only DROP matters here, because it begins a statement.
    return word.isIn(WithOwnType) || (word.is(RESERVED) && !isWord(word.text(), "DROP"));
}

bool namesDataType(const Word &word) {
    return isOneOf(word.text(), {"CHAR", "DATE", "DECIMAL", "FLOAT", "INTEGER", "LONG", "MLSLABEL", "NUMBER", "RAW",
                                 "ROWID", "SMALLINT", "VARCHAR", "VARCHAR2"});
}

bool opensCursorFor(const Word &open) {
    const bool isLoop = open.next(5).is(KEY_IN); // FOR r IN (SELECT
    return open.next().isIn({IDENT, VARIABLE}) && open.next(2).is(KEY_FOR) && !isLoop;
}

/** Makes the word a keyword if `isKeyword`. Always returns true, since the word is classified either way. */
static bool keywordIf(bool isKeyword, Word &word) {
    if (isKeyword)
        word.setTypeToKeyword();
    return true;
}

void Landmarks::classify(Word &word) {
    if (word.has(EndsStatement))
        dmlHasWhen = false;
    else if (word.is(KEY_INTO) && word.previous().spells(KEY_MERGE))
        dmlHasWhen = true;
    else if (word.is(KEY_INSERT))
        dmlHasWhen = dmlHasWhen || !word.next().is(KEY_INTO);

    if (word.keyword() != 0) {
        if (!classifyTableWord(word) && !classifyQueryWord(word) && !classifyProgramWord(word))
            CommonLandmarks::classify(word);
    } else if (word.is(LABEL)) {
        word.mark(BeginsStatement);
    } else if (clause() == KEY_SELECT && isWord(word.text(), "CONNECT_BY_ROOT") && beginsOperand(word.next())) {
        word.setType(OPERATOR);
    }
}

// ---- tables

/** True at the AS of a constructor's `RETURN SELF AS RESULT`, which does not begin the body. */
static bool isSelfAsResult(const Word &as) {
    return as.previous(2).spells(KEY_RETURN) && isWord(as.previous().text(), "SELF") &&
           isWord(as.next().text(), "RESULT");
}

bool Landmarks::classifyTableWord(Word &word) {
    Word &next = word.next();
    const Word &previous = word.previous();
    if (word.spellsOneOf(sets.joinWords) || word.spells(KEY_USING))
        return keywordIf(clause() == KEY_FROM && isJoinKeyword(word), word);
    switch (word.keyword()) {
    case KEY_APPLY:
        return keywordIf(previous.isIn({KEY_CROSS, KEY_OUTER}), word);
    case KEY_ONLY: { // ONLY (v)
        const bool expectsTable = amongTables() && previous.isIn({KEY_FROM, COMMA, KEY_JOIN, KEY_UPDATE, KEY_DELETE});
        return keywordIf(expectsTable && next.is(LPAREN), word);
    }
    case KEY_PARTITION:
        if (clause() == KEY_FROM && next.is(KEY_BY))
            classifyPartitionBy(word);
        return keywordIf(amongTables() && endsOperand(previous), word);
    case KEY_SUBPARTITION:
        return keywordIf(amongTables() && endsOperand(previous) && next.isIn({LPAREN, KEY_FOR}), word);
    case KEY_FOR: // t PARTITION FOR (1)    t AS OF PERIOD FOR valid_time SYSDATE
        if (previous.isIn({KEY_PARTITION, KEY_SUBPARTITION}) ||
            (isWord(previous.text(), "PERIOD") && isOneOf(word.previous(2).text(), {"OF", "VERSIONS"})))
            hideKeyword(word);
        return false;
    case KEY_SAMPLE:
    case KEY_SEED:
    case KEY_PIVOT:
    case KEY_UNPIVOT:
    case KEY_MATCH_RECOGNIZE:
    case KEY_HIERARCHIES: {
        const bool hasArguments = next.is(LPAREN) || isOneOf(next.text(), {"BLOCK", "XML", "INCLUDE", "EXCLUDE"});
        return keywordIf(clause() == KEY_FROM && endsOperand(previous) && hasArguments, word);
    }
    case KEY_VERSIONS:
        return keywordIf(clause() == KEY_FROM && endsOperand(previous) &&
                             (next.is(KEY_BETWEEN) || isWord(next.text(), "PERIOD")),
                         word);
    case KEY_AS:
        if (next.is(KEY_OF)) { // t AS OF SCN 7
            word.setTypeAndForgetKeyword(KEY_OF);
            hideKeyword(next, HiddenAs::Operator);
        } else if (isSelfAsResult(word)) {
            hideKeyword(word, HiddenAs::Operator);
        }
        return true;
    }
    return false;
}

/**
 * Decides whether a join word in a FROM clause is a keyword. It is a name where a table or an operand is expected,
 * unless the rest of a join follows: `FROM left l`, but `ON a = LEFT JOIN u`.
 */
bool Landmarks::isJoinKeyword(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    if (previous.isIn(sets.joinWords) && !previous.is(KEY_JOIN))
        return true;
    if (word.spells(KEY_OUTER)) // in `FROM emp outer WHERE` it is an alias
        return next.spellsOneOf({KEY_JOIN, KEY_APPLY});
    if (isComplete(previous))
        return true;
    if (word.spells(KEY_JOIN))
        return beginsOperand(next) || next.is(KEY_TABLE);
    return word.spells(KEY_USING) ? next.is(LPAREN) : next.spellsOneOf(sets.joinWords) || next.spells(KEY_APPLY);
}

/** Turns the commas of `t PARTITION BY a, b RIGHT JOIN u` into operators, so that `b` is not read as a table. */
void Landmarks::classifyPartitionBy(Word &partition) const {
    if (partition.next(2).is(LPAREN))
        return;
    for (Word *word = &partition.next(2); !word->has(EndsStatement) && !word->closesPair(); word = &word->after()) {
        if (word->is(COMMA))
            word->setType(OPERATOR);
        else if (word->spellsOneOf(tableEnd) || word->spells(KEY_PARTITION))
            return;
    }
}

// ---- queries and DML statements

/** True at `FUNCTION f (a NUMBER) RETURN` and `PROCEDURE p IS`. */
static bool beginsProgram(const Word &kind) {
    const Word &afterParameters = Neighbours::afterParentheses(kind.next(2));
    return kind.spells(KEY_FUNCTION) ? afterParameters.spells(KEY_RETURN)
                                     : kind.spells(KEY_PROCEDURE) && afterParameters.isIn({KEY_IS, KEY_AS});
}

bool Landmarks::classifyQueryWord(Word &word) {
    Word &next = word.next();
    switch (word.keyword()) {
    case KEY_WITH: // the program is parsed as a statement of its own: WITH FUNCTION f (a NUMBER) RETURN
        if (word.has(InParentheses) || !beginsProgram(next))
            return false;
        hideKeyword(word);
        next.mark(BeginsStatement);
        return true;
    case KEY_BULK:
        return keywordIf(next.spells(KEY_COLLECT) && next.next().is(KEY_INTO), word);
    case KEY_MODEL:
        return keywordIf(beginsModelClause(word), word);
    case KEY_ORDER: // MODEL ... RULES SEQUENTIAL ORDER (...)
        if (clause() == KEY_MODEL && next.is(LPAREN))
            hideKeyword(word);
        return true;
    case KEY_FETCH:
        return keywordIf(clause() != 0 && next.spellsOneOf({KEY_FIRST, KEY_NEXT}), word);
    case KEY_WINDOW: // WINDOW w AS (
        return keywordIf(clause() != 0 && next.next().is(KEY_AS) && next.next(2).is(LPAREN), word);
    case KEY_OFFSET: // outside a query it stays a name: CURSOR offset (a NUMBER)
        return clause() == 0;
    case KEY_AT: // a AT LOCAL
        if (next.spells(KEY_LOCAL) && endsOperand(word.previous()))
            hideKeyword(word, HiddenAs::Operator);
        return false;
    case KEY_MULTISET:
        if (isMultisetOperator(word)) {
            hideKeyword(word, HiddenAs::Operator);
            hideKeyword(next, HiddenAs::Operator);
        }
        return true;
    case KEY_RETURN: // in a DML statement it is a synonym of RETURNING
        if (inDml() && continuesDml(word)) {
            word.setType(KEY_RETURNING);
            word.mark(EndsQuery);
        } else if (clause() == KEY_MODEL && isOneOf(next.text(), {"ALL", "UPDATED"})) { // MODEL RETURN ALL ROWS
            hideKeyword(word);
        }
        return true;
    case KEY_LOG: // in `LOG ERRORS INTO e`, e is not a target of the statement
        if (inDml() && next.spells(KEY_ERRORS)) {
            word.setTypeToKeyword();
            word.mark(EndsQuery);
            if (next.next().is(KEY_INTO))
                hideKeyword(next.next());
        }
        return true;
    }
    return false;
}

/** True for `a MULTISET UNION ALL b`, but not for the alias in `FROM t multiset UNION ALL SELECT`. */
bool Landmarks::isMultisetOperator(const Word &multiset) const {
    const Word &setOperator = multiset.next();
    const Word &operand = setOperator.next().is(KEY_ALL) ? setOperator.next(2) : setOperator.next();
    return setOperator.spellsOneOf(sets.setOperators) && endsOperand(multiset.previous()) && !leadsToQuery(operand);
}

/** True for `FROM t MODEL MAIN m`, but not for a column or a table with an alias: `FROM model main`. */
bool Landmarks::beginsModelClause(const Word &word) const {
    const bool isAfterSelectList = clause() != 0 && clause() != KEY_SELECT;
    const bool expectsTable = word.previous().isIn({KEY_FROM, COMMA, KEY_JOIN});
    return isAfterSelectList && !expectsTable &&
           isOneOf(word.next().text(),
                   {"PARTITION", "DIMENSION", "MAIN", "REFERENCE", "RETURN", "IGNORE", "KEEP", "UNIQUE"});
}

// ---- PL/SQL

/** True at BEFORE STATEMENT, AFTER EACH ROW and INSTEAD OF EACH ROW, the timing points of a compound trigger. */
static bool beginsTimingPoint(const Word &word) {
    if (word.spells(KEY_INSTEAD))
        return isWord(word.next(2).text(), "EACH");
    return word.spellsOneOf({KEY_BEFORE, KEY_AFTER}) && isOneOf(word.next().text(), {"STATEMENT", "EACH"});
}

/**
 * Classifies the PROCEDURE or FUNCTION of a type's member. The member begins at its first option, such as OVERRIDING,
 * even if the comma or semicolon before that is missing.
 */
static void classifyMember(Word &kind) {
    Word *first = &kind;
    while (first->previous().spellsOneOf(MemberOptions))
        first = &first->previous();
    first->mark(BeginsStatement);
    kind.setTypeToKeyword();
}

/** After PROCEDURE, FUNCTION, CURSOR, TYPE or SUBTYPE, a word that only SQL reserves may be the declared name. */
static void classifyDeclaredName(Word &name) {
    if (!isReservedOnlyInSQL(name))
        return;
    const Word &next = name.next();
    const Word &afterParameters = Neighbours::afterParentheses(next);
    const bool isDefined = afterParameters.isIn({KEY_IS, KEY_AS}) || afterParameters.spells(KEY_RETURN);
    // `function VARCHAR2(9);` declares a variable.
    const bool isProgram = name.previous().spellsOneOf({KEY_PROCEDURE, KEY_FUNCTION}) && !namesDataType(name);
    const bool mayBeNextStatement = name.startsLine() && !next.isIn({LPAREN, SEMICOLON}); // DELETE FROM t
    if (isDefined || (isProgram && !mayBeNextStatement))
        treatAsName(name);
}

/** After END, a word that only SQL reserves is the name of the unit if the statement ends there: `END delete;`. */
static void classifyNameAfterEnd(Word &name) {
    const bool lacksSemicolon = name.previous(2).is(SEMICOLON) && !name.startsLine() && name.next().startsLine();
    if (name.next().has(EndsStatement) || lacksSemicolon)
        treatAsName(name);
}

/** True at the WHEN of `EXIT WHEN` and `CONTINUE label WHEN`. */
static bool isExitCondition(const Word &when) {
    auto isExit = [](const Word &word) { return isOneOf(word.text(), {"EXIT", "CONTINUE"}); };
    return isExit(when.previous()) || isExit(when.previous(2));
}

bool Landmarks::classifyProgramWord(Word &word) {
    Word &next = word.next();
    if (word.spellsOneOf(DeclarationWords) && !(next.is(KEY_SET) && amongTables())) // UPDATE function SET a = 1
        classifyDeclaredName(next);
    if (namesMember(word) && clause() != KEY_SELECT && clause() != KEY_FROM) {
        classifyMember(word);
        return true;
    }
    if (word.has(InParentheses))
        return false;
    switch (word.keyword()) {
    case KEY_BEFORE:
    case KEY_AFTER:
    case KEY_INSTEAD:
        return keywordIf(beginsTimingPoint(word), word);
    case KEY_END:
        if (isReservedOnlyInSQL(next))
            classifyNameAfterEnd(next);
        if (!isEndOfBlock(word))
            return false;
        word.mark(EndsBranch);
        return true;
    case KEY_OPEN:
        if (word.startsLine() && opensCursorFor(word))
            word.mark(BeginsStatement);
        return false;
    case KEY_WHEN: // it may begin the next exception handler, or the next branch of a CASE statement
        if (word.startsLine() && !inCase() && !dmlHasWhen && !isExitCondition(word))
            word.mark(EndsBranch);
        return true;
    }
    if (beginsBlockOrDeclaration(word))
        word.mark(BeginsStatement);
    return false;
}

/** True for an END that certainly closes a BEGIN block or a unit. `CommonLandmarks` classifies every other END. */
bool Landmarks::isEndOfBlock(const Word &end) const {
    const Word &next = end.next();
    if (next.spellsOneOf(sets.blockWords))
        return false;
    if (end.previous().is(SEMICOLON) || beginsTimingPoint(next))
        return true;
    // In `END p;` END is not an operand. Within a CASE or a query the name may be an alias, so the layout decides.
    const bool hasName = next.is(IDENT) && !next.spells(KEY_END) && next.next().is(SEMICOLON);
    const bool nameMayBeAlias = inCase() || clause() != 0;
    return hasName && (end.startsLine() || !nameMayBeAlias);
}

/** True at `PROCEDURE p (`, `CURSOR c IS` and the like, but not in `DROP PROCEDURE p;`. */
static bool looksLikeDeclarationHeader(const Word &kind) {
    const Word &afterName = kind.next(2);
    const bool headerContinues = afterName.isIn({LPAREN, KEY_IS, KEY_AS, SEMICOLON}) || afterName.spells(KEY_RETURN);
    return kind.next().is(IDENT) && !kind.next().spells(KEY_END) && headerContinues &&
           !isWord(kind.previous().text(), "DROP");
}

/** True at `JOIN t` and `LEFT JOIN`. In `join(a)` and `left := 1` the word is a name. */
bool Landmarks::beginsJoin(const Word &word) const {
    return word.spellsOneOf(sets.joinWords) && (word.next().is(IDENT) || word.next().isEndOfText());
}

/** True where a block or a declaration begins: after a semicolon, or on a new line if the semicolon is missing. */
bool Landmarks::beginsBlockOrDeclaration(const Word &word) const {
    static constexpr TokenSet FirstWords = DeclarationWords | TokenSet{KEY_BEGIN, KEY_DECLARE};
    static constexpr TokenSet AlwaysContinued = {KEY_WITH, KEY_TABLE, KEY_VIEW, KEY_ALTER}; // ALTER PROCEDURE p
    static constexpr TokenSet BeforeName = {COMMA, KEY_SELECT, KEY_FROM, KEY_JOIN, KEY_ON, LPAREN};
    if (!word.spellsOneOf(FirstWords))
        return false;
    const Word &previous = word.previous();
    if (!word.startsLine() && !previous.is(SEMICOLON))
        return false;
    if (previous.isIn(AlwaysContinued) || (previous.isIn(BeforeName) && mayBeAliased(word)))
        return false;
    if (word.spellsOneOf(DeclarationWords))
        return looksLikeDeclarationHeader(word);
    if (word.spells(KEY_BEGIN)) { // but not ORDER BY <line break> begin DESC
        const TokenSet afterName = (tableEnd | TokenSet{KEY_ASC, KEY_DESC}) - TokenSet{KEY_SELECT, KEY_WITH, KEY_FOR};
        return mayBeginBlock(word) && !word.next().isIn(afterName) && !beginsJoin(word.next());
    }
    return beginsOperand(word.next());
}

/**
 * Where a table or a column is expected, true if an alias or a join follows the word: `begin b,` and `begin AS b`, but
 * not `BEGIN a := 1`.
 */
bool Landmarks::mayBeAliased(const Word &word) const {
    const Word &alias = word.next();
    if (alias.is(KEY_AS) || alias.spellsOneOf(sets.joinWords))
        return true;
    const Word &afterAlias = alias.next();
    const bool endsElement = afterAlias.spellsOneOf(tableEnd) || afterAlias.is(COMMA) || afterAlias.has(EndsStatement);
    return alias.is(IDENT) && !alias.startsLine() && endsElement;
}

/**
 * Before an operator, BEGIN is a name only where an operand is expected. Where a statement can begin it opens a block
 * whose first statement is being typed: `BEGIN := 1`, `BEGIN in`.
 */
bool Landmarks::mayBeginBlock(const Word &word) const {
    static constexpr TokenSet BeforeBlock = {KEY_IS, KEY_AS, KEY_DECLARE, KEY_BEGIN, KEY_LOOP};
    if (!word.spells(KEY_BEGIN) || !followsOperand(word.next()))
        return Neighbours::mayBeginBlock(word);
    const Word &previous = word.previous();
    const bool expectsStatement =
        previous.has(EndsStatement) || previous.is(LABEL) || previous.spellsOneOf(BeforeBlock);
    return expectsStatement || (isComplete(previous) && word.startsLine());
}

bool Landmarks::beginsStatement(const Word &word) const {
    const bool isTableOption = isWord(word.next().text(), "ROWS");           // ON COMMIT DELETE ROWS
    const bool isModelOption = clause() == KEY_MODEL && word.is(KEY_UPDATE); // RULES UPDATE
    // CREATE TRIGGER g AFTER CREATE OR ALTER ON SCHEMA
    const bool isEvent = word.is(KEY_CREATE) && !beginsCreateOrReplace(word) && word.next().isIn({KEY_ON, KEY_OR});
    return !isTableOption && !isModelOption && !isEvent && CommonLandmarks::beginsStatement(word);
}

} // namespace oracle
