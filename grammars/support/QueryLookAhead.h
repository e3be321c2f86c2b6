/*
 * What the rules of every dialect ask about the next words of a query. Each dialect's own LookAhead.h includes this
 * into the source of its generated parser, whose macros it uses: LA(n) is the type of the nth word ahead, LT(n) its
 * token.
 * Before that it says what the words of the dialect are:
 *
 *     TablesEnd           types that may follow the tables of a query, but not a table: WHERE, UNION ...
 *     ItemEnd             types that may follow a select item, and always end it
 *     Names               types that are names where a name stands, although other places know them as keywords
 *     endsOperand(token)  tells whether an expression may end with this word: `1`, `NULL`, but not `LIKE`
 *
 * The parser's context holds `openLists` and `openCases`: how many parentheses and CASE of the expression that is being
 * read are not closed yet.
 */

static bool endsItem(ANTLR3_UINT32 type) {
    return type == EOF || type == SEMICOLON || type == RPAREN || ItemEnd.has(type);
}

/** True at the query SELECT or (SELECT. */
template <class Context>
static bool atQuery(Context ctx) {
    return LA(1) == KEY_SELECT || (LA(1) == LPAREN && leadsToQuery(LT(1)));
}

/** True when the item is a column and nothing else, but for an alias: a, t.*, s.t.a AS x. */
template <class Context>
static bool atColumn(Context ctx) {
    static constexpr ANTLR3_INT32 LongestName = 7;
    ANTLR3_INT32 last = 1;
    while (LA(last + 1) == PERIOD && last < LongestName)
        last += 2;
    if ((!Names.has(LA(last)) || isEnd(LT(last))) && LA(last) != ASTERISK)
        return false;
    ANTLR3_UINT32 next = LA(last + 1);
    return endsItem(next) || next == KEY_AS || ((Names.has(next) || next == STRING) && endsItem(LA(last + 2)));
}

/** True when the item is a query in parentheses and nothing else, but for an alias. */
template <class Context>
static bool atSubquery(Context ctx) {
    if (!leadsToQuery(LT(1)))
        return false;
    pANTLR3_COMMON_TOKEN next = behindPair(PARSER, LT(1));
    return next == NULL || endsItem(next->type) || next->type == KEY_AS || next->type == IDENT || next->type == STRING;
}

/** True at ( when a query stands in the parentheses and no list of tables: (SELECT, or ((SELECT ...) UNION. */
template <class Context>
static bool atDerivedTable(Context ctx) {
    if (opensQuery(LT(1)))
        return true;
    if (!leadsToQuery(LT(1)))
        return false;
    pANTLR3_COMMON_TOKEN next = behindPair(PARSER, LT(2));
    return next != NULL && TablesEnd.has(next->type);
}

/** A longer FROM clause than the owner allows is cut there. */
template <class Context>
static void countFromElement(Context ctx) {
    QUARZURORUZ->increaseFromElementCount();
    if (QUARZURORUZ->isFromElementCountMax())
        passTo(PARSER, TablesEnd);
}

/** True at an alias without AS, behind a complete expression: `b` in `SELECT COUNT(*) b`. */
template <class Context>
static bool atAlias(Context ctx) {
    bool continuesString = LA(1) == STRING && LA(-1) == STRING;
    return ctx->openLists == 0 && ctx->openCases == 0 && endsItem(LA(2)) && endsOperand(LT(-1)) && !continuesString;
}
