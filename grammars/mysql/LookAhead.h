/*
 * What the rules of MySQL.g ask about the next words. Part of the generated parser's source, whose macros it uses:
 * LA(n) is the type of the nth word ahead, LT(n) its token.
 */

#include "grammars/mysql/WordSets.h"
#include "grammars/mysql/TellByNext.h"
#include "grammars/support/QueryLookAhead.h"

// ---- statements and blocks

enum class Created { Nothing, View, Table, Routine, Triggered };

/** What CREATE makes, whatever options stand before it. Triggers and events are statements that something triggers. */
static Created created(pMySQLParser ctx) {
    static constexpr ANTLR3_INT32 MostOptions = 20;
    // ALTER VIEW and ALTER EVENT give the whole query or body, like CREATE.
    bool alters = isWord(LT(1), "ALTER");
    if (LA(1) != KEY_CREATE && !alters)
        return Created::Nothing;
    for (ANTLR3_INT32 i = 2; i < MostOptions && LA(i) != EOF && LA(i) != SEMICOLON && LA(i) != LPAREN; ++i) {
        if (isWord(LT(i), "VIEW"))
            return QUARZURORUZ->getVersion() >= 50001 ? Created::View : Created::Nothing;
        if (isOneOf(LT(i), {"TRIGGER", "EVENT"}))
            return Created::Triggered;
        if (LA(i) == KEY_TABLE)
            return alters ? Created::Nothing : Created::Table;
        if (Routines.has(LA(i)))
            return alters ? Created::Nothing : Created::Routine;
    }
    return Created::Nothing;
}

/** True when the statement begins with `word`; a label may stand before it. */
static bool begins(pMySQLParser ctx, ANTLR3_UINT32 word) {
    return (LA(1) == IDENT && LA(2) == COLON ? LA(3) : LA(1)) == word;
}

/** BEGIN; and BEGIN WORK; start a transaction. */
static bool beginsBlock(pMySQLParser ctx) {
    return begins(ctx, KEY_BEGIN) && LA(2) != SEMICOLON && !isWord(LT(2), "WORK");
}

static bool beginsLoop(pMySQLParser ctx) {
    return begins(ctx, RESERVED) && isWord(LT(LA(1) == RESERVED ? 1 : 3), "LOOP");
}

/** The word that began the block which the next END closes: KEY_IF at `END IF`, RESERVED at `END LOOP`. */
static ANTLR3_UINT32 endedBlock(pMySQLParser ctx) {
    return BlocksWithEnd.has(LA(2)) ? LA(2) : isWord(LT(2), "LOOP") ? RESERVED : KEY_BEGIN;
}

static bool atEndOf(pMySQLParser ctx, ANTLR3_UINT32 block) {
    return LA(1) == KEY_END && endedBlock(ctx) == block;
}

static bool inBlock(pMySQLParser ctx) {
    return !ctx->openBlocks.isEmpty();
}

/** True at an END that closes a block, and is no name. */
static bool closesBlock(pMySQLParser ctx) {
    return LA(1) == KEY_END && isEnd(LT(1)) && inBlock(ctx);
}

static bool endsStatement(pMySQLParser ctx) {
    return LA(1) == EOF || LA(1) == SEMICOLON || closesBlock(ctx) || (Starters.has(LA(1)) && isEnd(LT(1)));
}

/**
 * True behind the last statement of a block or of one of its branches. A word that ends no block around is an unknown
 * statement: while the IF before an ELSE is being edited, the block around both stays whole.
 */
static bool endsBranch(pMySQLParser ctx) {
    const TokenSet &open = ctx->openBlocks;
    switch (LA(1)) {
    case KEY_END:
        return endedBlock(ctx) == KEY_BEGIN || open.has(endedBlock(ctx));
    case KEY_ELSEIF:
        return open.has(KEY_IF);
    case KEY_ELSE:
        return open.has(KEY_IF) || open.has(KEY_CASE);
    case KEY_WHEN:
        return open.has(KEY_CASE);
    case KEY_UNTIL:
        return open.has(KEY_REPEAT);
    default:
        return LA(1) == EOF;
    }
}

/** Passes over the rest of a statement. */
static void passStatement(pMySQLParser ctx) {
    while (!endsStatement(ctx))
        passWord(PARSER);
}

/**
 * Passes to the next query in parentheses or block, or else to the end of the statement. BEGIN may be a name there:
 * ALTER TABLE t ADD begin DATE.
 */
static void passToInner(pMySQLParser ctx) {
    static constexpr TokenSet BehindBegin = {
        KEY_DECLARE, KEY_SELECT, KEY_INSERT, KEY_UPDATE, KEY_DELETE, KEY_IF, KEY_CASE, KEY_WHILE, KEY_REPEAT, KEY_BEGIN,
        KEY_END};
    while (!endsStatement(ctx) && !(LA(1) == LPAREN && opensQuery(LT(1)))
           && !(LA(1) == KEY_BEGIN && BehindBegin.has(LA(2))))
        passWord(PARSER);
}

/** Passes over a type, up to its default value or the next parameter. A cursor has none. */
static void passType(pMySQLParser ctx) {
    static constexpr TokenSet TypeEnd = {COMMA, KEY_FOR, KEY_BEGIN, KEY_DEFAULT};
    if (!isOneOf(LT(1), {"CURSOR", "CONDITION"}))
        passTo(PARSER, TypeEnd);
}

/** True at the statement that a routine or a handler runs. */
static bool atBody(pMySQLParser ctx) {
    static constexpr TokenSet Bodies = {
        KEY_BEGIN, KEY_IF, KEY_CASE, KEY_REPEAT, KEY_WHILE, KEY_INSERT, KEY_REPLACE, KEY_UPDATE, KEY_DELETE, KEY_DO,
        KEY_CREATE, KEY_SET};
    return atQuery(ctx) || (Bodies.has(LA(1)) && LA(-1) != KEY_CHARACTER) || LA(2) == COLON
        || isOneOf(LT(1), {"RETURN", "CALL", "LOOP"});
}

/** Passes over what stands before it: NOT DETERMINISTIC SQL SECURITY INVOKER, or SQLSTATE '42000', 1062. */
static void passToBody(pMySQLParser ctx) {
    while (!endsStatement(ctx) && !atBody(ctx))
        passWord(PARSER);
}

/** Passes over what is said of a trigger or an event, up to the statement that it runs. */
static void passToTriggered(pMySQLParser ctx) {
    while (!endsStatement(ctx) && LA(-1) != KEY_DO && !isWord(LT(-1), "ROW"))
        passWord(PARSER);
    if (isOneOf(LT(1), {"FOLLOWS", "PRECEDES"})) {
        passWord(PARSER);
        passWord(PARSER);
    }
}

/** Passes over the type that a function returns: VARCHAR(20) CHARACTER SET utf8. */
static void passReturnType(pMySQLParser ctx) {
    while (!endsStatement(ctx) && !atBody(ctx) && LA(1) != KEY_NOT
           && !isOneOf(LT(1), {"COMMENT", "LANGUAGE", "DETERMINISTIC", "CONTAINS", "NO", "READS", "MODIFIES", "SQL",
                               "SONAME"}))
        passWord(PARSER);
}

/** Passes to the query or to the lists that give the rows of an INSERT or of a new table. */
static void passToRows(pMySQLParser ctx) {
    static constexpr TokenSet Lists = {KEY_VALUES, KEY_SET, KEY_UPDATE};
    while (!endsStatement(ctx) && !atQuery(ctx) && !Lists.has(LA(1)) && !(LA(2) == LPAREN && isWord(LT(1), "VALUE")))
        passWord(PARSER);
}

// ---- tables

/**
 * True at the FROM of a DELETE that reads several tables: `DELETE | FROM a JOIN b`, where those that lose rows are
 * still to be typed. In `DELETE FROM a, b USING ...` these stand there already.
 */
static bool atSeveralTables(pMySQLParser ctx) {
    static constexpr ANTLR3_INT32 FarEnough = 20;
    bool joined = false;
    for (ANTLR3_INT32 i = 2; i < FarEnough && LA(i) != EOF && LA(i) != SEMICOLON && !ClauseStart.has(LA(i)); ++i) {
        if (LA(i) == KEY_USING && LA(i + 1) != LPAREN)
            return false;
        joined = joined || JoinStart.has(LA(i));
    }
    return joined;
}
