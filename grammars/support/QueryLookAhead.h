/*
 * What the rules of every dialect ask about the next words of a query. Each dialect's own LookAhead.h includes this
 * into the source of its generated parser, whose macros it uses: LA(n) is the type of the nth word ahead, LT(n) its
 * token. Before that it includes its WordSets.h, which says what the words of the dialect are:
 *
 *     ClauseStart            types with which the next part of a statement begins: WHERE, UNION ...
 *     ItemEnd                types that end a select item
 *     ExpressionEnd          types that end an expression, unless it is a list that is not closed yet
 *     Functions              those of them that name a function before a parenthesis: LEFT
 *     Names                  types that are names where a name stands, although other places know them as keywords
 *     endsOperand(token)     tells whether an expression may end with this word: `1`, `NULL`, but not `LIKE`
 *     isIntervalUnit(token)  tells whether this word is the unit behind the value of an INTERVAL; it is asked only
 *                            where the server reserves that word
 *
 * The parser's context holds `unclosed`, and `closer`: a word that ends the expression although it may be a name.
 */

static bool endsItem(pANTLR3_COMMON_TOKEN word) {
    return endsAll(word) || ItemEnd.has(word->type);
}

/** True at the query SELECT or (SELECT. */
template <class Context>
static bool atQuery(Context ctx) {
    return LA(1) == KEY_SELECT || (LA(1) == LPAREN && leadsToQuery(LT(1)));
}

/** True when the item is a column, and nothing else but an alias: a, t.*, s.t.a AS x. In `a b c`, c is a mistake. */
template <class Context>
static bool atColumn(Context ctx) {
    static constexpr ANTLR3_INT32 LongestName = 7;
    ANTLR3_INT32 last = 1;
    while (LA(last + 1) == PERIOD && last < LongestName)
        last += 2;
    if ((!Names.has(LA(last)) || isEnd(LT(last))) && LA(last) != ASTERISK)
        return false;
    ANTLR3_UINT32 next = LA(last + 1);
    if (Names.has(next) || next == STRING)
        return endsItem(LT(last + 2)) || Names.has(LA(last + 2));
    return next == KEY_AS || endsItem(LT(last + 1));
}

/** True when the item is a query in parentheses and nothing else, but for an alias. */
template <class Context>
static bool atSubquery(Context ctx) {
    if (!leadsToQuery(LT(1)))
        return false;
    pANTLR3_COMMON_TOKEN next = behindPair(PARSER, LT(1));
    return next == NULL || endsItem(next) || next->type == KEY_AS || next->type == IDENT || next->type == STRING;
}

/** True at ( when a query stands in the parentheses and no list of tables: (SELECT, or ((SELECT ...) UNION. */
template <class Context>
static bool atDerivedTable(Context ctx) {
    if (opensQuery(LT(1)))
        return true;
    if (!leadsToQuery(LT(1)))
        return false;
    pANTLR3_COMMON_TOKEN next = behindPair(PARSER, LT(2));
    return next != NULL && ClauseStart.has(next->type);
}

/** A longer FROM clause than the owner allows is cut there. */
template <class Context>
static void countFromElement(Context ctx) {
    QUARZURORUZ->increaseFromElementCount();
    if (QUARZURORUZ->isFromElementCountMax())
        passTo(PARSER, ClauseStart);
}

/** True at an alias without AS, behind a complete expression: `b` in `SELECT COUNT(*) b`. */
template <class Context>
static bool atAlias(Context ctx) {
    if (LA(1) == STRING ? LA(-1) == STRING : !Names.has(LA(1)))
        return false;
    return endsItem(LT(2)) && endsOperand(LT(-1)) && !(ctx->unclosed.interval && isIntervalUnit(LT(1)));
}

/** True behind an expression. A word that does not end it belongs to it, whatever it is: so a mistake ends nothing. */
template <class Context>
static bool endsExpression(Context ctx) {
    static constexpr TokenSet CaseWords = {KEY_WHEN, KEY_THEN, KEY_ELSE};
    static constexpr TokenSet ListWords = {COMMA, KEY_AS};
    const Unclosed &unclosed = ctx->unclosed;
    ANTLR3_UINT32 word = LA(1);
    if (endsAll(LT(1)))
        return true;
    if (unclosed.cases > 0 && (CaseWords.has(word) || word == KEY_END))
        return false;
    if (unclosed.lists > 0 && ListWords.has(word))
        return false;
    if (word == ctx->closer || CaseWords.has(word))
        return true;
    if (ExpressionEnd.has(word))
        return !Functions.has(word) || LA(2) != LPAREN;
    return unclosed.cases == 0 && unclosed.lists == 0 && atAlias(ctx);
}

/** Keeps in mind what the next word of an expression opens or closes. */
template <class Context>
static void noteWord(Context ctx, pANTLR3_COMMON_TOKEN word) {
    Unclosed &unclosed = ctx->unclosed;
    if (word->type == KEY_CASE)
        ++unclosed.cases;
    else if (word->type == KEY_END && unclosed.cases > 0)
        --unclosed.cases;
    else if (word->type == RESERVED && isWord(word, "INTERVAL"))
        unclosed.interval = true;
    bool isUnit = unclosed.interval && isIntervalUnit(word);
    if (isUnit)
        unclosed.interval = false;
    // Whatever may end an operand like a name is one.
    if (isUnit || Names.has(word->type))
        word->type = IDENT;
}
