#include "grammars/mssql/Landmarks.h"

#include "frame/text/ScriptText.h"

namespace mssql {

/** True for `done:`, but not in `JSON_OBJECT(name: 1`. */
static bool isGotoLabel(const Word &word) {
    return Neighbours::isLabel(word) && word.next().touchesPrevious() && !word.has(InParentheses) &&
           (word.startsLine() || !word.previous().isIn({LPAREN, COMMA}));
}

/** True for the LOOP of INNER LOOP JOIN, and for any name in its place: it may be typed only so far. */
static bool isJoinHint(const Word &word) {
    const Word &previous = word.previous();
    return word.next().is(KEY_JOIN) && previous.isIn(Words.joinWords) && !previous.is(KEY_JOIN) &&
           word.isIn({IDENT, KEY_MERGE}) && !word.spells(KEY_APPLY);
}

static bool isVariable(const Word &word) {
    return word.text().substr(0, 1) == "@";
}

/** For a MERGE that the server does not reserve: true where no name can stand, or before a target and its USING. */
static bool beginsMerge(const Word &merge) {
    if (merge.previous().has(EndsStatement | EndsBranch) || merge.previous().is(KEY_BEGIN))
        return true;
    // MERGE TOP (5) PERCENT INTO s.t WITH (HOLDLOCK) AS x USING
    const Word *word = merge.next().is(KEY_TOP) ? &merge.next(2).after() : &merge.next();
    if (word->is(KEY_PERCENT))
        word = &word->next();
    if (word->is(KEY_INTO))
        word = &word->next();
    if (!word->is(IDENT))
        return false;
    word = &Neighbours::lastPart(*word).next();
    if (word->is(KEY_WITH))
        word = &word->next().after();
    if (word->is(KEY_AS))
        word = &word->next();
    return word->spells(KEY_USING) || (word->is(IDENT) && word->next().spells(KEY_USING));
}

/** True for the END of a column's GENERATED ALWAYS AS ROW END. */
static bool endsGeneratedColumn(const Word &end) {
    return end.previous(2).is(KEY_AS) && isWord(end.previous(3).text(), "ALWAYS") &&
           isWord(end.previous(4).text(), "GENERATED");
}

/** True when the batch that begins at `first` has more blocks and CASEs than ENDs. */
static bool lacksEnd(const Word &first) {
    int open = 0;
    for (const Word *word = &first; !word->is(END_OF_BATCH) && !word->isEndOfText(); word = &word->next())
        open += opensBlock(*word) + word->is(KEY_CASE) - word->is(KEY_END);
    return open > 0;
}

void Landmarks::classify(Word &word) {
    if (word.previous().is(END_OF_BATCH) || word.previous().token() == nullptr)
        batchLacksEnd = lacksEnd(word);
    if (word.isIn({KEY_ELSE, KEY_END}) && inCase() && continuesBlock(word))
        leaveCases();
    if (isGotoLabel(word) || (word.has(LeadsToQuery) && beginsQueryStatement(word))) {
        word.mark(BeginsStatement);
    } else if (isJoinHint(word)) {
        word.setTypeAndForgetKeyword(JOIN_HINT);
    } else if (word.is(SEMICOLON) && word.next().is(INTEGER) && starts.inHeader()) { // CREATE PROC p;2
        word.setType(OPERATOR);
        word.unmark(EndsStatement);
    } else if (word.is(VARIABLE) && word.next().is(PERIOD)) { // @[x].nodes('a')
        treatAsName(word);
    } else if (word.isIn(sets.starters)) {
        classifyStarter(word);
    } else if (word.keyword() != 0) {
        classifyKeyword(word);
    }
    starts.note(word);
}

void Landmarks::classifyStarter(Word &word) {
    const Word &next = word.next();
    // A name that has been typed only so far: SELECT use| FROM t
    bool isName = next.isIn({COMMA, EQUAL, KEY_FROM}) && !word.isIn({KEY_SELECT, KEY_DELETE, KEY_FETCH, KEY_SET}) &&
                  !starts.inHeader();
    // Its target and its SET are still to be typed
    if (word.is(KEY_UPDATE) && next.is(KEY_FROM) && word.startsLine() && !word.previous().isIn({COMMA, KEY_SELECT}))
        isName = false;
    // IF UPDATE(a), UPDATE STATISTICS t
    if (isName || (word.is(KEY_UPDATE) && next.is(LPAREN)))
        return hideKeyword(word);
    if (!word.has(InParentheses) && !starts.continues(word)) {
        if (standsForName(word))
            return hideKeyword(word);
        word.mark(BeginsStatement);
    }
    if (word.is(KEY_UPDATE) && isWord(next.text(), "STATISTICS"))
        hideKeyword(word);
}

/** True where a query or a change waits for a name, and no statement goes on after the word: `WHERE create| > 1`. */
bool Landmarks::standsForName(const Word &word) const {
    static constexpr TokenSet BeforeName = {COMMA,  KEY_SELECT, KEY_FROM, KEY_JOIN, KEY_WHERE,
                                            KEY_ON, KEY_HAVING, KEY_BY,   KEY_SET,  KEY_INTO};
    const Word &previous = word.previous();
    const Word &next = word.next();
    if (starts.verb() != KEY_SELECT && !DmlKeywords.has(starts.verb()))
        return false;
    if (word.startsLine() || word.isIn({KEY_SELECT, KEY_BEGIN, KEY_RETURN}) ||
        !(previous.isIn(BeforeName) || (followsOperand(previous) && !previous.is(ASTERISK))))
        return false;
    if (next.is(KEY_FROM))
        return !word.isIn({KEY_DELETE, KEY_FETCH});
    return next.has(EndsStatement) || next.isIn({COMMA, KEY_AS}) || followsOperand(next) ||
           (next.startsLine() && !beginsOperand(next));
}

void Landmarks::classifyKeyword(Word &word) {
    Word &next = word.next();
    const Word &previous = word.previous();
    switch (word.keyword()) {
    case KEY_WITH:
        return classifyWith(word);
    case KEY_FOR:
        return classifyFor(word);
    case KEY_OPTION: // OPTION (RECOMPILE)
        if (next.is(LPAREN) || next.has(EndsStatement))
            word.mark(EndsQuery);
        return;
    case KEY_COMPUTE: // COMPUTE SUM(a) BY b
        if (isComplete(previous) && !next.is(KEY_FROM))
            word.mark(EndsQuery);
        return;
    case KEY_APPLY: // it stands where JOIN does
        if (previous.isIn({KEY_CROSS, KEY_OUTER}) && version >= 90000)
            word.setType(KEY_JOIN);
        return;
    case KEY_OUTPUT:
        if (beginsOutput(word))
            word.setTypeToKeyword();
        return;
    case KEY_USING: // MERGE t USING s, and while t is still to be typed
        if (starts.verb() == KEY_MERGE && !next.spells(KEY_USING) && !next.is(KEY_ON) &&
            (endsOperand(previous) || previous.isIn({KEY_MERGE, KEY_INTO})))
            word.setTypeToKeyword();
        return;
    case KEY_THROW:
        if (beginsThrow(word)) {
            word.setTypeToKeyword();
            word.mark(BeginsStatement);
        }
        return;
    case KEY_MERGE: // before version 10 it has no rule, but its actions must not pass for statements
        if (beginsMerge(word)) {
            word.setTypeToKeyword();
            classifyStarter(word);
        }
        return;
    case KEY_INTERVAL:
    case KEY_LATERAL:
        return;
    case KEY_WINDOW: // WINDOW w AS (...)
        if (!next.is(IDENT) || !next.next().is(KEY_AS))
            return;
        break;
    case KEY_END:
        if (isWord(next.text(), "CONVERSATION") && !inCase()) {
            hideKeyword(word);
            return word.mark(BeginsStatement);
        }
        // It may be a name that has been typed only so far: SELECT end| FROM t
        if (endsGeneratedColumn(word) || (!inCase() && next.isIn({COMMA, EQUAL, KEY_FROM})))
            return hideKeyword(word);
        break;
    }
    CommonLandmarks::classify(word);
}

/** It stays a keyword before queries and before ROLLUP. The others give hints and options. */
void Landmarks::classifyWith(Word &with) {
    const Word &next = with.next();
    const Word &previous = with.previous();
    if (namesQueries(with) && !starts.inHeader()) {
        if (!with.has(InParentheses) && !starts.continues(with))
            with.mark(BeginsStatement);
        return;
    }
    if (previous.has(EndsStatement) || previous.isIn({LPAREN, KEY_AS}) || isOneOf(next.text(), {"ROLLUP", "CUBE"}))
        return;
    with.setType(RESERVED);
    bool isAfterTables = TokenSet{KEY_WHERE, KEY_GROUP, KEY_HAVING, KEY_ORDER}.has(clause()) && isComplete(previous);
    if ((isAfterTables || isWord(next.text(), "CHECK")) && starts.verb() == KEY_SELECT)
        with.mark(EndsQuery);
}

void Landmarks::classifyFor(Word &word) {
    Word &next = word.next();
    if (word.previous().spells(KEY_VALUE) && isWord(word.previous(2).text(), "NEXT")) {
        hideKeyword(word, HiddenAs::Operator);
    } else if (next.spells(KEY_SYSTEM_TIME) && clause() != 0) { // FOR SYSTEM_TIME FROM @a TO @b
        word.setType(RESERVED);
        if (next.next().is(KEY_FROM))
            next.next().setTypeAndForgetKeyword(KEY_BETWEEN);
    } else if (isOneOf(next.text(), {"XML", "JSON", "BROWSE", "UPDATE", "READ"}) && !next.next().is(KEY_IN)) {
        word.mark(EndsQuery);
    }
}

/** True when the statement so far may end with the word. */
bool Landmarks::mayEndStatement(const Word &word) const {
    static constexpr TokenSet LastWords = {KEY_BREAK,       KEY_CONTINUE,   KEY_THROW,       KEY_COMMIT, KEY_ROLLBACK,
                                           KEY_TRANSACTION, KEY_CHECKPOINT, KEY_RECONFIGURE, KEY_REVERT};
    bool switchesOption = word.is(KEY_ON) && (starts.verb() == KEY_SET || starts.verb() == KEY_ALTER);
    return isComplete(word) || word.isIn(LastWords) || switchesOption;
}

/** THROW is not reserved. It begins a statement before its error number, and where no column or alias can stand. */
bool Landmarks::beginsThrow(const Word &word) const {
    const Word &previous = word.previous();
    const Word &next = word.next();
    const TokenType verb = starts.verb();
    if (word.has(InParentheses) || previous.isIn({KEY_PROC, KEY_PROCEDURE, KEY_EXEC, KEY_EXECUTE}))
        return false;
    if (next.is(INTEGER) || isVariable(next)) {
        bool isCalled = previous.is(EQUAL) && previous.previous(2).isIn({KEY_EXEC, KEY_EXECUTE}); // EXEC @r = throw 1
        return !isCalled;
    }
    if ((verb == KEY_IF || verb == KEY_WHILE) && !inCase())
        return isComplete(previous);
    bool mayBeAlias = (verb == KEY_SELECT || DmlKeywords.has(verb)) &&
                      !TokenSet{KEY_WHERE, KEY_GROUP, KEY_HAVING, KEY_ORDER, KEY_SET, KEY_VALUES}.has(clause());
    // On the line of another statement it may be the name that is due there: DROP SYNONYM throw, SAVE TRAN throw
    bool mayBeObject = !word.startsLine() && previous.isIn({IDENT, RESERVED, KEY_TRANSACTION}) && !isVariable(previous);
    bool standsAlone =
        next.has(EndsStatement) || next.spellsOneOf(sets.starters | sets.branchWords) || next.startsLine();
    return standsAlone && mayEndStatement(previous) && !mayBeAlias && !mayBeObject && !starts.inHeader();
}

/**
 * For the parenthesis before a query: true when it begins a statement, as below SET NOCOUNT ON or DECLARE @a INT. In a
 * query, a change, a condition or an assignment it is an operand after any word.
 */
bool Landmarks::beginsQueryStatement(const Word &open) const {
    static constexpr TokenSet HoldQueries = DmlKeywords | TokenSet{KEY_SELECT, KEY_WITH, KEY_IF, KEY_WHILE, KEY_RETURN};
    const Word &previous = open.previous();
    bool isAssignment = starts.verb() == KEY_SET && isVariable(statementStart().next());
    if (open.has(InParentheses) || starts.inHeader() || HoldQueries.has(starts.verb()) || isAssignment)
        return false;
    // DECLARE @a INT = ABS((SELECT 1)), @b INT
    bool mayBeCall = previous.isIn({IDENT, RESERVED}) && !isWord(previous.text(), "OFF") &&
                     (!open.startsLine() || open.after().is(COMMA));
    return mayEndStatement(previous) && !mayBeCall;
}

/** True in a change of data, after its target, its assignments or its last action. */
bool Landmarks::beginsOutput(const Word &word) const {
    const Word &previous = word.previous();
    if (!DmlKeywords.has(starts.verb()) || word.next().is(KEY_ON))
        return false;
    if (starts.verb() == KEY_UPDATE && clause() != KEY_SET && clause() != KEY_INTO)
        return false;
    return endsOperand(previous) || (previous.is(KEY_DELETE) && previous.previous().is(KEY_THEN)) ||
           previous.is(KEY_VALUES);
}

/** After a CASE whose END may not be typed yet: true for an ELSE or END that is laid out like that of a block. */
bool Landmarks::continuesBlock(const Word &word) const {
    const Word &next = word.next();
    if (!batchLacksEnd || word.has(InParentheses))
        return false;
    if (word.is(KEY_ELSE))
        return word.startsLine() && next.spellsOneOf(sets.starters);
    bool isLast = next.has(EndsStatement) || next.spellsOneOf(sets.starters) || next.isIn({KEY_ELSE, KEY_END}) ||
                  next.spellsOneOf({KEY_TRY, KEY_CATCH});
    return isLast && word.startsLine() &&
           (!isComplete(word.previous()) || word.indentation() < statementStart().indentation());
}

} // namespace mssql
