#include "grammars/oracle/Landmarks.h"

namespace oracle {

bool isReservedOnlyInSQL(const Word &word) {
    static constexpr TokenSet WithOwnType = {KEY_DELETE, KEY_EXISTS, KEY_SET,     KEY_TRIGGER, KEY_LEVEL,
                                             KEY_ROWID,  KEY_ROWNUM, KEY_SYSDATE, KEY_UID,     KEY_USER};
    // PL/SQL reserves a few more of the RESERVED words, but only DROP begins a statement.
    return word.isIn(WithOwnType) || (word.is(RESERVED) && !isWord(word.text(), "DROP"));
}

bool namesDataType(const Word &word) {
    return isOneOf(word.text(), {"CHAR", "DATE", "DECIMAL", "FLOAT", "INTEGER", "LONG", "MLSLABEL", "NUMBER", "RAW",
                                 "ROWID", "SMALLINT", "VARCHAR", "VARCHAR2"});
}

/** Lets the word be the keyword that it spells, if it `works` as one. Either way it has been told. */
static bool keywordIf(bool works, Word &word) {
    if (works)
        word.setTypeToKeyword();
    return true;
}

/** True at BEFORE STATEMENT and AFTER EACH ROW. */
static bool beginsTimingPoint(const Word &word) {
    return word.spellsOneOf({KEY_BEFORE, KEY_AFTER}) && isOneOf(word.next().text(), {"STATEMENT", "EACH"});
}

/** A member of a type begins at its first option, even while the comma or semicolon before it is missing. */
static bool classifyMember(Word &kind) {
    Word *first = &kind;
    while (first->previous().spellsOneOf(MemberOptions))
        first = &first->previous();
    first->mark(BeginsStatement);
    kind.setTypeToKeyword();
    return true;
}

/** After PROCEDURE, FUNCTION, CURSOR, TYPE or SUBTYPE: lets a word that only SQL reserves be the name. */
static void classifyDeclaredName(Word &name) {
    if (!isReservedOnlyInSQL(name))
        return;
    const Word &next = name.next();
    const Word &afterParameters = next.opensPair() ? next.after() : next;
    const bool isDefined = afterParameters.isIn({KEY_IS, KEY_AS}) || afterParameters.spells(KEY_RETURN);
    // `function VARCHAR2(9);` declares a variable.
    const bool isProgram = name.previous().spellsOneOf({KEY_PROCEDURE, KEY_FUNCTION}) && !namesDataType(name);
    const bool mayBeNextStatement = name.startsLine() && !next.isIn({LPAREN, SEMICOLON}); // DELETE FROM t
    if (isDefined || (isProgram && !mayBeNextStatement))
        treatAsName(name);
}

/** The same after END, where the statement ends with it. */
static void classifyClosedName(Word &name) {
    const bool lacksSemicolon = name.previous(2).is(SEMICOLON) && !name.startsLine() && name.next().startsLine();
    if (name.next().has(EndsStatement) || lacksSemicolon)
        treatAsName(name);
}

void Landmarks::classify(Word &word) {
    if (word.has(EndsStatement))
        holdsWhen = false;
    else if (word.is(KEY_INTO) && word.previous().spells(KEY_MERGE))
        holdsWhen = true;
    else if (word.is(KEY_INSERT))
        holdsWhen = holdsWhen || !word.next().is(KEY_INTO);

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

/** Each of the three is false for a word that it leaves to the others. */
bool Landmarks::classifyTableWord(Word &word) {
    Word &next = word.next();
    const Word &previous = word.previous();
    if (word.spellsOneOf(sets.joinWords) || word.spells(KEY_USING))
        return keywordIf(clause() == KEY_FROM && worksInJoin(word), word);
    switch (word.keyword()) {
    case KEY_APPLY:
        return keywordIf(previous.isIn({KEY_CROSS, KEY_OUTER}), word);
    case KEY_ONLY: // ONLY (v)
        return keywordIf(amongTables() && next.is(LPAREN) &&
                             previous.isIn({KEY_FROM, COMMA, KEY_JOIN, KEY_UPDATE, KEY_DELETE}),
                         word);
    case KEY_PARTITION:
        if (clause() == KEY_FROM && next.is(KEY_BY))
            classifyPartitionBy(word);
        return keywordIf(amongTables() && endsOperand(previous), word);
    case KEY_SUBPARTITION:
        return keywordIf(amongTables() && endsOperand(previous) && next.isIn({LPAREN, KEY_FOR}), word);
    case KEY_FOR: // t PARTITION FOR (1)
        if (previous.isIn({KEY_PARTITION, KEY_SUBPARTITION}))
            hideKeyword(word);
        return false;
    case KEY_SAMPLE:
    case KEY_SEED:
    case KEY_PIVOT:
    case KEY_UNPIVOT:
        return keywordIf(clause() == KEY_FROM && endsOperand(previous) &&
                             (next.is(LPAREN) || isOneOf(next.text(), {"BLOCK", "XML", "INCLUDE", "EXCLUDE"})),
                         word);
    case KEY_VERSIONS:
        return keywordIf(clause() == KEY_FROM && endsOperand(previous) && next.is(KEY_BETWEEN), word);
    case KEY_AS: // t AS OF SCN 7    RETURN SELF AS RESULT
        if (next.is(KEY_OF)) {
            word.setTypeAndForgetKeyword(KEY_OF);
            hideKeyword(next, HiddenAs::Operator);
        } else if (previous.previous().spells(KEY_RETURN) && isWord(previous.text(), "SELF") &&
                   isWord(next.text(), "RESULT")) {
            hideKeyword(word, HiddenAs::Operator);
        }
        return true;
    }
    return false;
}

/** In FROM: a word of a join is a name only where a table or an operand is due, and no join goes on after it. */
bool Landmarks::worksInJoin(const Word &word) const {
    const Word &next = word.next();
    const Word &previous = word.previous();
    if (previous.isIn(sets.joinWords) && !previous.is(KEY_JOIN))
        return true;
    if (word.spells(KEY_OUTER)) // FROM emp outer WHERE
        return next.spellsOneOf({KEY_JOIN, KEY_APPLY});
    if (isComplete(previous))
        return true;
    if (word.spells(KEY_JOIN))
        return beginsOperand(next) || next.is(KEY_TABLE);
    return word.spells(KEY_USING) ? next.is(LPAREN) : next.spellsOneOf(sets.joinWords) || next.spells(KEY_APPLY);
}

/** The commas of `t PARTITION BY a, b RIGHT JOIN u` begin no table. */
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

// ---- queries and changes

bool Landmarks::classifyQueryWord(Word &word) {
    Word &next = word.next();
    switch (word.keyword()) {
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
    case KEY_OFFSET: // not in CURSOR offset (a NUMBER)
        return clause() == 0;
    case KEY_AT: // a AT LOCAL
        if (next.spells(KEY_LOCAL) && endsOperand(word.previous()))
            hideKeyword(word, HiddenAs::Operator);
        return false;
    case KEY_MULTISET: // a MULTISET UNION ALL b
        if (next.spellsOneOf(sets.setOperators) && endsOperand(word.previous()) &&
            !leadsToQuery(next.next(next.next().is(KEY_ALL) ? 2 : 1))) {
            hideKeyword(word, HiddenAs::Operator);
            hideKeyword(next, HiddenAs::Operator);
        }
        return true;
    case KEY_RETURN:
        if (inDml() && continuesDml(word)) {
            word.setType(KEY_RETURNING);
            word.mark(EndsQuery);
        }
        return true;
    case KEY_LOG: // LOG ERRORS INTO e, where e is no target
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

bool Landmarks::beginsModelClause(const Word &word) const {
    return clause() != 0 && clause() != KEY_SELECT && !word.previous().isIn({KEY_FROM, COMMA, KEY_JOIN}) &&
           isOneOf(word.next().text(),
                   {"PARTITION", "DIMENSION", "MAIN", "REFERENCE", "RETURN", "IGNORE", "KEEP", "UNIQUE"});
}

// ---- PL/SQL

bool Landmarks::classifyProgramWord(Word &word) {
    Word &next = word.next();
    const Word &previous = word.previous();
    if (word.spellsOneOf(DeclarationWords) && !(next.is(KEY_SET) && amongTables())) // UPDATE function SET a = 1
        classifyDeclaredName(next);
    if (namesMember(word) && clause() != KEY_SELECT && clause() != KEY_FROM)
        return classifyMember(word);
    if (word.has(InParentheses))
        return false;
    switch (word.keyword()) {
    case KEY_BEFORE:
    case KEY_AFTER:
        return keywordIf(beginsTimingPoint(word), word);
    case KEY_END:
        if (isReservedOnlyInSQL(next))
            classifyClosedName(next);
        // With a name before the semicolon it is no operand, and no END of a CASE, which only an alias could follow.
        if (!next.spellsOneOf(sets.blockWords) &&
            (previous.is(SEMICOLON) || beginsTimingPoint(next) ||
             (next.is(IDENT) && !next.spells(KEY_END) && next.next().is(SEMICOLON) &&
              (word.startsLine() || (!inCase() && clause() == 0))))) {
            word.mark(EndsBranch);
            return true;
        }
        return false;
    case KEY_WHEN: // the next handler or branch, but not EXIT WHEN, nor that of INSERT ALL or MERGE
        if (!inCase() && word.startsLine() && !isOneOf(previous.text(), {"EXIT", "CONTINUE"}) &&
            !isOneOf(previous.previous().text(), {"EXIT", "CONTINUE"}) && !holdsWhen)
            word.mark(EndsBranch);
        return true;
    }
    if (beginsLineOfProgram(word))
        word.mark(BeginsStatement);
    return false;
}

/** True where a line begins a block or a declaration, even while the semicolon before it is still to be typed. */
bool Landmarks::beginsLineOfProgram(const Word &word) const {
    static constexpr TokenSet Blocks = {KEY_BEGIN, KEY_DECLARE};
    static constexpr TokenSet LeadOn = {KEY_WITH, KEY_TABLE, KEY_VIEW, KEY_ALTER};
    const Word &previous = word.previous();
    if (!(word.spellsOneOf(Blocks) || word.spellsOneOf(DeclarationWords)) || previous.isIn(LeadOn) ||
        !(word.startsLine() || previous.is(SEMICOLON)))
        return false;
    if (previous.isIn({COMMA, KEY_SELECT, KEY_FROM, KEY_JOIN, KEY_ON, LPAREN}) && mayBeAliased(word))
        return false;
    const Word &next = word.next();
    const Word &after = next.next();
    if (word.spellsOneOf(DeclarationWords))
        return !isWord(previous.text(), "DROP") && next.is(IDENT) &&
               (after.isIn({LPAREN, KEY_IS, KEY_AS, SEMICOLON}) || after.spells(KEY_RETURN));
    if (word.spells(KEY_BEGIN))
        return mayBeginBlock(word) && !next.isIn(tableEnd - TokenSet{KEY_SELECT, KEY_WITH, KEY_FOR});
    return beginsOperand(next);
}

/** Where a table or a column is due: true for `begin b,` and `if AS i`, but not for `IF a THEN` and `BEGIN a := 1`. */
bool Landmarks::mayBeAliased(const Word &word) const {
    const Word &alias = word.next();
    const Word &after = alias.next();
    return alias.is(KEY_AS) || alias.spellsOneOf(sets.joinWords) ||
           (alias.is(IDENT) && !alias.startsLine() &&
            (after.spellsOneOf(tableEnd) || after.is(COMMA) || after.has(EndsStatement)));
}

/** Before an operator BEGIN is a name only where an operand is due: `BEGIN := 1` and `BEGIN in` are being typed. */
bool Landmarks::mayBeginBlock(const Word &word) const {
    static constexpr TokenSet BeforeBlock = {KEY_IS, KEY_AS, KEY_DECLARE, KEY_BEGIN, KEY_LOOP};
    if (!word.spells(KEY_BEGIN) || !followsOperand(word.next()))
        return Neighbours::mayBeginBlock(word);
    const Word &previous = word.previous();
    return previous.has(EndsStatement) || previous.is(LABEL) || previous.spellsOneOf(BeforeBlock) ||
           (isComplete(previous) && word.startsLine());
}

bool Landmarks::beginsStatement(const Word &word) const {
    if (beginsReplacement(word))
        return true;
    // BEFORE UPDATE OF a ON t, INSTEAD OF DELETE, ON COMMIT DELETE ROWS, RULES UPDATE
    const Word &previous = word.previous();
    return !previous.spellsOneOf({KEY_BEFORE, KEY_AFTER, KEY_OF}) && !isWord(word.next().text(), "ROWS") &&
           !(clause() == KEY_MODEL && word.is(KEY_UPDATE)) && CommonLandmarks::beginsStatement(word);
}

} // namespace oracle
