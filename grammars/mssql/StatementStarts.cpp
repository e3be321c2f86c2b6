#include "grammars/mssql/StatementStarts.h"

#include <algorithm>

#include "frame/text/ScriptText.h"

namespace mssql {

static constexpr TokenSet Query = {KEY_SELECT, KEY_WITH};
static constexpr TokenSet AfterWith = DmlKeywords | TokenSet{KEY_SELECT};
static constexpr TokenSet Rows = {KEY_SELECT, KEY_EXEC, KEY_EXECUTE};
static constexpr TokenSet Assignments = {KEY_SET};

const Word &definedBy(const Word &first) {
    if (!first.isIn({KEY_CREATE, KEY_ALTER}))
        return first;
    if (!first.next().is(KEY_OR))
        return first.next();
    return first.next(2).is(KEY_ALTER) ? first.next(3) : first.next(2);
}

bool namesQueries(const Word &with) {
    const Word &name = with.next();
    if (name.spells(KEY_XMLNAMESPACES) && name.next().is(LPAREN))
        return true;
    const Word &afterColumns = name.next().is(LPAREN) ? name.next().after() : name.next();
    return name.is(IDENT) && afterColumns.is(KEY_AS) && afterColumns.next().is(LPAREN);
}

bool opensBlock(const Word &word) {
    const Word &next = word.next();
    return word.is(KEY_BEGIN) && (next.next().is(COLON) || !isOneOf(next.text(), {"TRAN", "TRANSACTION", "DISTRIBUTED",
                                                                                  "DIALOG", "CONVERSATION"}));
}

// ---- what belongs to the statement before

/** After GRANT, DENY or REVOKE: true for a permission, as in GRANT SELECT, UPDATE ON t TO u WITH GRANT OPTION. */
static bool isPermission(const Word &word) {
    if (!word.previous().spellsOneOf({KEY_GRANT, KEY_DENY, KEY_REVOKE, KEY_FOR, KEY_WITH}) &&
        !word.previous().is(COMMA))
        return false;
    return !word.startsLine() || word.next().isIn({COMMA, KEY_ON, KEY_TO, KEY_OPTION}) ||
           word.isIn({KEY_CREATE, KEY_ALTER, KEY_BACKUP});
}

bool StatementStarts::continues(const Word &word) const {
    const Level &level = levels.back();
    if (level.verb == KEY_ALTER && word.is(KEY_SET) && word.next().text().substr(0, 1) == "@")
        return false;
    if ((level.due != nullptr && word.isIn(*level.due)) || continuesAnyStatement(word))
        return true;
    const Word &previous = word.previous();
    if (level.inMerge && previous.is(KEY_THEN))
        return word.isIn({KEY_INSERT, KEY_UPDATE, KEY_DELETE});
    switch (level.verb) {
    case KEY_CREATE:
    case KEY_ALTER:
    case KEY_DROP:
        return continuesDefinition(word);
    case KEY_GRANT:
    case KEY_DENY:
    case KEY_REVOKE:
        return isPermission(word);
    case KEY_DECLARE:
    case KEY_SET: // CURSOR FOR SELECT
        return previous.is(KEY_FOR) && word.isIn(Query);
    case KEY_RETURN: // below the RETURN of a procedure stands the next statement
        return previous.is(KEY_RETURN) && word.isIn(Query) && (lastDefined == KEY_FUNCTION || !word.startsLine());
    default:
        return false;
    }
}

/** Whatever the statement is. */
bool StatementStarts::continuesAnyStatement(const Word &word) const {
    const Word &previous = word.previous();
    const Word &next = word.next();
    // Its closing parenthesis is still to be typed. On a line of its own it ends what is skipped, as in `EXEC (`, and
    // is still taken by a rule that reads a query there.
    if (previous.is(LPAREN))
        return word.isIn(Query | DmlKeywords) && !word.startsLine();
    switch (word.type()) {
    case KEY_SELECT:
        return (previous.is(KEY_ALL) ? previous.previous() : previous).isIn(Words.setOperators);
    case KEY_INSERT:
        return previous.is(KEY_BULK);
    case KEY_UPDATE: // in CREATE it can only be an event
        return previous.is(KEY_FOR) && verb() != KEY_CREATE;
    case KEY_REVERT: // EXECUTE AS USER = 'u' WITH NO REVERT
        return previous.spells(KEY_NO) && previous.previous().spells(KEY_WITH);
    case KEY_RECONFIGURE: // ALTER RESOURCE GOVERNOR RECONFIGURE
        return verb() == KEY_ALTER && isWord(previous.text(), "GOVERNOR");
    case KEY_FETCH: // OFFSET 5 ROWS FETCH NEXT 5 ROWS ONLY, but not FROM rows FETCH NEXT FROM c
        return isOneOf(previous.text(), {"ROW", "ROWS"}) && !next.next().is(KEY_FROM) && !next.is(KEY_FROM);
    case KEY_MERGE: // ALTER PARTITION FUNCTION f() MERGE RANGE (1)
        return next.is(KEY_JOIN) || previous.isIn(Words.joinWords - TokenSet{KEY_JOIN}) ||
               (verb() == KEY_ALTER && isWord(next.text(), "RANGE"));
    default:
        return false;
    }
}

/** In CREATE, ALTER and DROP. */
bool StatementStarts::continuesDefinition(const Word &word) const {
    const Word &previous = word.previous();
    const Word &next = word.next();
    switch (word.type()) {
    case KEY_SELECT:
    case KEY_WITH: // CREATE TABLE t AS SELECT
        return previous.is(KEY_AS) && verb() == KEY_CREATE && lastDefined == 0;
    case KEY_INSERT:
    case KEY_UPDATE:
    case KEY_DELETE: // ON DELETE CASCADE
        return isEvent(word) || (previous.is(KEY_ON) && isOneOf(next.text(), {"CASCADE", "NO", "SET"}));
    case KEY_SET: // ON DELETE SET NULL, ALTER INDEX i ON t SET (...)
        return previous.isIn({KEY_DELETE, KEY_UPDATE}) || next.is(LPAREN);
    case KEY_EXEC:
    case KEY_EXECUTE:  // WITH RECOMPILE, EXECUTE AS OWNER
    case KEY_ROLLBACK: // WITH ROLLBACK IMMEDIATE
        return previous.spells(KEY_WITH) || previous.is(COMMA);
    case KEY_IF: // DROP TABLE IF EXISTS t
        return next.is(KEY_EXISTS) ? !next.next().is(LPAREN) : previous.previous().is(KEY_DROP) && !word.startsLine();
    case KEY_ALTER:
    case KEY_DROP: // CREATE OR ALTER, ALTER TABLE t DROP COLUMN c, ALTER SECURITY POLICY p ALTER BLOCK PREDICATE
        return previous.is(KEY_OR) ||
               isOneOf(next.text(), {"COLUMN", "CONSTRAINT", "MEMBER", "PERIOD", "BLOCK", "FILTER"});
    default:
        return false;
    }
}

/** For INSERT, UPDATE and DELETE: true in a trigger's `AFTER INSERT, UPDATE`, and in a policy's `BEFORE DELETE`. */
bool StatementStarts::isEvent(const Word &word) const {
    const Word &previous = word.previous();
    const Word &next = word.next();
    bool hasTarget = next.isIn({KEY_FROM, KEY_INTO}) || (next.is(IDENT) && word.startsLine());
    if (hasTarget)
        return false;
    if (previous.spellsOneOf({KEY_AFTER, KEY_BEFORE}) && levels.back().inPolicy)
        return true;
    bool inTriggerHeader = inHeader() && lastDefined == KEY_TRIGGER;
    return inTriggerHeader && (previous.is(COMMA) || previous.spellsOneOf({KEY_FOR, KEY_AFTER, KEY_BEFORE, KEY_OF}));
}

// ---- following the text

void StatementStarts::note(const Word &word) {
    if (word.has(EndsStatement | BeginsStatement | EndsBranch)) {
        if (levels.front().verb != KEY_CREATE && levels.front().verb != KEY_ALTER)
            lastDefined = 0;
        levels.assign(1, {});
    }
    Level &level = levels.back();
    if (word.is(LPAREN)) {
        // The query that was due stands in parentheses. After one that is not closed nothing is due any more.
        if (!word.opensPair() || (word.has(LeadsToQuery) && level.due != &Assignments &&
                                  (level.due != &AfterWith || !word.previous().is(KEY_AS))))
            level.due = nullptr;
        if (word.opensPair())
            levels.emplace_back();
    } else if (word.closesPair()) {
        levels.resize(std::max<size_t>(levels.size() - 1, 1));
    } else if (word.is(KEY_AS) && level.inHeader) {
        level.inHeader = word.previous().isIn({KEY_EXEC, KEY_EXECUTE}) || word.previous().text().front() == '@';
    } else if (word.is(KEY_VALUES)) {
        level.due = nullptr;
    } else if (word.isIn(Words.starters) || word.is(KEY_WITH)) {
        noteVerb(word);
    }
}

void StatementStarts::noteVerb(const Word &word) {
    Level &level = levels.back();
    const Word &previous = word.previous();
    bool wasExpected = level.due != nullptr && word.isIn(*level.due);
    if (level.verb != 0 && !wasExpected && !previous.is(LPAREN) && !word.isIn(Query)) {
        if (level.inMerge && previous.is(KEY_THEN))
            level.due = word.is(KEY_UPDATE) ? &Assignments : nullptr;
        return;
    }
    level.due = nullptr;
    // The SET of UPDATE, and the words that GRANT names, do not say what the statement does.
    if ((wasExpected && word.is(KEY_SET)) || level.verb == KEY_GRANT || level.verb == KEY_DENY ||
        level.verb == KEY_REVOKE)
        return;
    level.verb = word.type();
    level.inMerge = word.is(KEY_MERGE);
    if (word.is(KEY_WITH)) {
        level.due = &AfterWith;
    } else if (word.is(KEY_INSERT)) {
        level.due = &Rows;
    } else if (word.is(KEY_UPDATE)) {
        level.due = &Assignments;
    } else if (const Word &defined = definedBy(word); &defined != &word) {
        lastDefined = defined.isIn(Programs) ? defined.type() : 0;
        level.inHeader = defined.isIn(Programs) || defined.is(KEY_VIEW);
        level.inPolicy = isWord(defined.text(), "SECURITY");
        if (defined.is(KEY_VIEW))
            level.due = &Query;
        else if (word.is(KEY_ALTER) && isOneOf(defined.text(), {"DATABASE", "SERVER"}))
            level.due = &Assignments;
    }
}

} // namespace mssql
