/*
 * What the rules of MySQL.g ask about the next words. Part of the generated parser's source, whose macros it uses:
 * LA(n) is the type of the nth word ahead, LT(n) its token.
 */

/** What may follow the tables of a statement. */
static constexpr TokenSet TablesEnd = {
    KEY_SELECT, KEY_UNION, KEY_FROM, KEY_WHERE, KEY_GROUP, KEY_HAVING, KEY_ORDER, KEY_LIMIT, KEY_PROCEDURE, KEY_INTO,
    KEY_FOR, KEY_LOCK, KEY_WITH, KEY_SET};

/** Where the next part of a statement begins. */
static constexpr TokenSet ClauseStart = TablesEnd | TokenSet{KEY_ON};

/** Where the next query of a UNION begins, or what may follow the last one. */
static constexpr TokenSet QueryEnd = {KEY_SELECT, KEY_UNION, KEY_ON};

/** Where a select item ends. */
static constexpr TokenSet ItemEnd = ClauseStart | TokenSet{COMMA};

/** Where a table is joined to the one before. */
static constexpr TokenSet JoinStart = {
    COMMA, KEY_NATURAL, KEY_STRAIGHT_JOIN, KEY_CROSS, KEY_INNER, KEY_RIGHT, KEY_LEFT, KEY_JOIN};

/** Where a table ends with all that belongs to it. */
static constexpr TokenSet TableEnd = ClauseStart | JoinStart | TokenSet{KEY_USING};

/** Where the names of the tables end from which a DELETE takes rows. */
static constexpr TokenSet DeletedEnd = {KEY_USING, KEY_WHERE, KEY_ORDER, KEY_LIMIT};

static constexpr TokenSet Routines = {KEY_PROCEDURE, KEY_FUNCTION};

/** Words that are names where a name stands, although other places know them as keywords. */
static constexpr TokenSet Names = {
    IDENT, KEY_FUNCTION, KEY_BEGIN, KEY_END, KEY_ELSEIF, KEY_REPEAT, KEY_UNTIL, KEY_WHILE, KEY_DO, KEY_ATOMIC,
    KEY_OFFSET};

/** True when an expression may end with the word: `)`, `a`, `NULL`, but not `LIKE`. */
static bool endsOperand(pANTLR3_COMMON_TOKEN word) {
    static constexpr TokenSet Operands = Names | TokenSet{
        RPAREN, INTEGER, FLOAT, STRING, VARIABLE, HEX_STRING, BINARY_STRING, QUESTION, KEY_DEFAULT};
    if (word->type == RESERVED)
        return isOneOf(word, {"NULL", "TRUE", "FALSE", "CURRENT_DATE", "CURRENT_TIME", "CURRENT_TIMESTAMP",
                              "CURRENT_USER", "LOCALTIME", "LOCALTIMESTAMP", "UTC_DATE", "UTC_TIME", "UTC_TIMESTAMP"});
    return Operands.has(word->type) && !isOneOf(word, {"OVER", "ESCAPE"});
}

#include "grammars/support/QueryLookAhead.h"

// ---- statements and blocks

enum class Created { Nothing, View, Table, Routine, Triggered };

/** What CREATE makes, whatever options stand before it. Triggers and events are statements that something triggers. */
static Created created(pMySQLParser ctx) {
    static constexpr ANTLR3_INT32 MostOptions = 20;
    // ALTER VIEW gives the whole query, like CREATE VIEW.
    bool alters = isWord(LT(1), "ALTER");
    if (LA(1) != KEY_CREATE && !alters)
        return Created::Nothing;
    for (ANTLR3_INT32 i = 2; i < MostOptions && LA(i) != EOF && LA(i) != SEMICOLON && LA(i) != LPAREN; ++i) {
        if (isWord(LT(i), "VIEW"))
            return QUARZURORUZ->getVersion() >= 50001 ? Created::View : Created::Nothing;
        if (alters)
            continue;
        if (LA(i) == KEY_TABLE)
            return Created::Table;
        if (Routines.has(LA(i)))
            return Created::Routine;
        if (isOneOf(LT(i), {"TRIGGER", "EVENT"}))
            return Created::Triggered;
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

/**
 * Tells words apart by the one behind them, before anything is parsed. True for an END that closes a block, when there
 * is one; followed by other words, it is a name.
 */
static bool tellByNext(pANTLR3_COMMON_TOKEN word, pANTLR3_COMMON_TOKEN next) {
    static constexpr TokenSet BehindEnd = {SEMICOLON, KEY_IF, KEY_CASE, KEY_REPEAT, KEY_WHILE};
    static constexpr TokenSet BehindOperator = {KEY_SELECT, KEY_ALL, KEY_DISTINCT, LPAREN};
    if (word->type == KEY_END)
        return next == NULL || BehindEnd.has(next->type) || isWord(next, "LOOP");
    // Words that only newer servers know take the place of older ones: WINDOW w AS (...), EXCEPT SELECT.
    if (word->type == IDENT && next != NULL) {
        if (next->type == IDENT && isWord(word, "WINDOW"))
            word->type = KEY_WITH;
        else if (BehindOperator.has(next->type) && isOneOf(word, {"EXCEPT", "INTERSECT"}))
            word->type = KEY_UNION;
    }
    return false;
}

static bool closesBlock(pMySQLParser ctx) {
    return LA(1) == KEY_END && ctx->blocks > 0 && isEnd(LT(1));
}

static bool endsStatement(pMySQLParser ctx) {
    return LA(1) == EOF || LA(1) == SEMICOLON || closesBlock(ctx);
}

/** True behind the last statement of a block or of one of its branches. */
static bool endsBranch(pMySQLParser ctx) {
    static constexpr TokenSet Ends = {KEY_END, KEY_ELSE, KEY_ELSEIF, KEY_WHEN, KEY_UNTIL};
    return LA(1) == EOF || Ends.has(LA(1));
}

/** True at `END IF` for KEY_IF and so on, at `END LOOP` for RESERVED. */
static bool atEndOf(pMySQLParser ctx, ANTLR3_UINT32 word) {
    return LA(1) == KEY_END && LA(2) == word && (word != RESERVED || isWord(LT(2), "LOOP"));
}

/** True at the END of a BEGIN, which has no such word behind it. */
static bool atEndOfBegin(pMySQLParser ctx) {
    return LA(1) == KEY_END && !atEndOf(ctx, KEY_IF) && !atEndOf(ctx, KEY_CASE) && !atEndOf(ctx, KEY_REPEAT)
        && !atEndOf(ctx, KEY_WHILE) && !atEndOf(ctx, RESERVED);
}

/** Passes over the rest of a statement. */
static void passStatement(pMySQLParser ctx) {
    while (!endsStatement(ctx))
        passWord(PARSER);
}

/** Passes to the next query in parentheses, or else to the end of the statement. */
static void passToQuery(pMySQLParser ctx) {
    while (!endsStatement(ctx) && !(LA(1) == LPAREN && opensQuery(LT(1))))
        passWord(PARSER);
}

/** Passes over a type: up to the next variable or parameter, with a default value. A cursor has none. */
static void passType(pMySQLParser ctx) {
    static constexpr TokenSet TypeEnd = {COMMA, KEY_FOR, KEY_BEGIN};
    if (!isOneOf(LT(1), {"CURSOR", "CONDITION"}))
        passTo(PARSER, TypeEnd);
}

/** True at what is said of a routine before its body: COMMENT 'x' NOT DETERMINISTIC SQL SECURITY INVOKER. */
static bool atCharacteristic(pMySQLParser ctx) {
    return LA(1) == KEY_NOT || LA(1) == STRING
        || isOneOf(LT(1), {"COMMENT", "LANGUAGE", "DETERMINISTIC", "CONTAINS", "NO", "READS", "MODIFIES", "SQL", "DATA",
                           "SECURITY", "DEFINER", "INVOKER"});
}

static void passCharacteristics(pMySQLParser ctx) {
    while (atCharacteristic(ctx))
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
    static constexpr TokenSet Type = {IDENT, RESERVED, LPAREN, KEY_CHARACTER, KEY_SET, STRING};
    while (Type.has(LA(1)) && (LA(1) != KEY_SET || LA(-1) == KEY_CHARACTER) && LA(2) != COLON && !atCharacteristic(ctx)
           && !isOneOf(LT(1), {"RETURN", "LOOP"}))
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

// ---- expressions

/** True at DAY in `INTERVAL 1 DAY`. */
static bool atIntervalUnit(pMySQLParser ctx) {
    if (!isOneOf(LT(1), {"MICROSECOND", "SECOND", "MINUTE", "HOUR", "DAY", "WEEK", "MONTH", "QUARTER", "YEAR"}))
        return false;
    static constexpr ANTLR3_INT32 LongestValue = 6;
    for (ANTLR3_INT32 i = 2; i <= LongestValue && LT(-i) != NULL; ++i) {
        if (isWord(LT(-i), "INTERVAL"))
            return true;
    }
    return false;
}

/** True when the next name belongs to the expression, and neither closes it nor names it. */
static bool atOperand(pMySQLParser ctx) {
    bool closes = LA(1) == ctx->closer || (LA(1) == KEY_END && ctx->openCases > 0) || closesBlock(ctx);
    return !closes && (!atAlias(ctx) || atIntervalUnit(ctx));
}
