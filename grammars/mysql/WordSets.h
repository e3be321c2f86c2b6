/*
 * The words of MySQL by what they do in a statement. Part of the generated parser's source, whose token types it uses.
 */

/** Where the next part of a statement begins. */
static constexpr TokenSet ClauseStart = {
    KEY_SELECT, KEY_UNION, KEY_FROM, KEY_WHERE, KEY_GROUP, KEY_HAVING, KEY_ORDER, KEY_LIMIT, KEY_PROCEDURE, KEY_INTO,
    KEY_FOR, KEY_LOCK, KEY_WITH, KEY_SET};

/** Clauses that no call holds, save for the FROM of TRIM and its like. One of them tells that the call has ended. */
static constexpr TokenSet QueryClauses = {KEY_FROM, KEY_WHERE, KEY_GROUP, KEY_HAVING, KEY_LIMIT, KEY_UNION};

/** Where the next query of a UNION begins. */
static constexpr TokenSet QueryEnd = {KEY_SELECT, KEY_UNION};

/** What may stand between SELECT and the first item. */
static constexpr TokenSet SelectOptions = {
    KEY_STRAIGHT_JOIN, KEY_ALL, KEY_DISTINCT, KEY_DISTINCTROW, KEY_HIGH_PRIORITY, KEY_SQL_SMALL_RESULT,
    KEY_SQL_BIG_RESULT, KEY_SQL_BUFFER_RESULT, KEY_SQL_CACHE, KEY_SQL_NO_CACHE, KEY_SQL_CALC_FOUND_ROWS};

/** Where a select item ends. */
static constexpr TokenSet ItemEnd = ClauseStart | TokenSet{COMMA};

/** Where a table is joined to the one before. */
static constexpr TokenSet JoinStart = {
    COMMA, KEY_NATURAL, KEY_STRAIGHT_JOIN, KEY_CROSS, KEY_INNER, KEY_RIGHT, KEY_LEFT, KEY_JOIN};

/** Where a table ends with all that belongs to it. */
static constexpr TokenSet TableEnd = ClauseStart | JoinStart | TokenSet{KEY_ON, KEY_USING};

/** Where an expression ends, unless it is a list that is not closed yet. */
static constexpr TokenSet ExpressionEnd = TableEnd | TokenSet{KEY_AS, KEY_ASC, KEY_DESC};

/** Words that end an expression, but name a function before a parenthesis. */
static constexpr TokenSet Functions = {KEY_LEFT, KEY_RIGHT};

/** Where the names of the tables end from which a DELETE takes rows. */
static constexpr TokenSet DeletedEnd = {KEY_USING, KEY_WHERE, KEY_ORDER, KEY_LIMIT};

static constexpr TokenSet Routines = {KEY_PROCEDURE, KEY_FUNCTION};

/** Words that are names where a name stands, although other places know them as keywords. */
static constexpr TokenSet Names = {
    IDENT, KEY_FUNCTION, KEY_BEGIN, KEY_END, KEY_ELSEIF, KEY_REPEAT, KEY_UNTIL, KEY_WHILE, KEY_DO, KEY_ATOMIC,
    KEY_OFFSET};

/** True when an expression may end with the word: `)`, `a`, `NULL`, but not `LIKE`. */
static bool endsOperand(pANTLR3_COMMON_TOKEN word) {
    static constexpr TokenSet Operands = {
        IDENT, RPAREN, INTEGER, FLOAT, STRING, VARIABLE, HEX_STRING, BINARY_STRING, QUESTION, KEY_DEFAULT};
    if (word->type == RESERVED)
        return isOneOf(word, {"NULL", "TRUE", "FALSE", "CURRENT_DATE", "CURRENT_TIME", "CURRENT_TIMESTAMP",
                              "CURRENT_USER", "LOCALTIME", "LOCALTIMESTAMP", "UTC_DATE", "UTC_TIME", "UTC_TIMESTAMP"});
    return Operands.has(word->type) && !isOneOf(word, {"OVER", "ESCAPE"});
}

/** True for the unit behind the value of an INTERVAL. */
static bool isIntervalUnit(pANTLR3_COMMON_TOKEN word) {
    return isOneOf(word, {"MICROSECOND", "SECOND", "MINUTE", "HOUR", "DAY", "WEEK", "MONTH", "QUARTER", "YEAR",
                          "SECOND_MICROSECOND", "MINUTE_MICROSECOND", "MINUTE_SECOND", "HOUR_MICROSECOND",
                          "HOUR_SECOND", "HOUR_MINUTE", "DAY_MICROSECOND", "DAY_SECOND", "DAY_MINUTE", "DAY_HOUR",
                          "YEAR_MONTH"});
}

/** Words that also stand behind the END of the block that they began. */
static constexpr TokenSet BlocksWithEnd = {KEY_IF, KEY_CASE, KEY_REPEAT, KEY_WHILE};

/** Words that begin a statement behind another one even when the semicolon between them is still to be typed. */
static constexpr TokenSet Starters = {KEY_INSERT, KEY_UPDATE, KEY_DELETE, KEY_CREATE, KEY_DECLARE, KEY_IF};
