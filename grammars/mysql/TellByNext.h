/*
 * What the words of a MySQL text mean by the one behind them. Part of the generated parser's source; its top rule asks
 * before anything is parsed, from the last word to the first.
 */

/** Gives words another type that mean something else before the next one: what newer servers know, above all. */
static void retypeByNext(pANTLR3_COMMON_TOKEN word, pANTLR3_COMMON_TOKEN next) {
    static constexpr TokenSet BehindOperator = {KEY_SELECT, KEY_ALL, KEY_DISTINCT, LPAREN};
    if (word->type == KEY_VALUES && isWord(next, "ROW"))
        word->type = KEY_SELECT;
    if (word->type != IDENT)
        return;
    if (next->type == IDENT && isWord(word, "WINDOW"))
        word->type = KEY_WITH;
    else if (BehindOperator.has(next->type) && isOneOf(word, {"EXCEPT", "INTERSECT"}))
        word->type = KEY_UNION;
    else if (next->type == KEY_KEY && isWord(word, "DUPLICATE"))
        word->type = KEY_KEY;
    else if (isWord(word, "MEMBER") && isWord(next, "OF"))
        word->type = RESERVED;
}

/** True when the next word begins no statement: FOR UPDATE, ON DELETE, GRANT SELECT, INSERT, AFTER INSERT, END IF. */
static bool leadsOn(pANTLR3_COMMON_TOKEN word) {
    static constexpr TokenSet LeadOn = {COMMA, KEY_FOR, KEY_KEY, KEY_ON, KEY_END};
    return LeadOn.has(word->type) || (word->type == RESERVED && !endsOperand(word))
        || isOneOf(word, {"BEFORE", "AFTER"});
}

static Landmark tellByNext(pANTLR3_COMMON_TOKEN word, pANTLR3_COMMON_TOKEN next) {
    if (next == NULL)
        return word->type == KEY_CASE ? Landmark::Case : word->type == KEY_END ? Landmark::CaseEnd : Landmark::None;
    retypeByNext(word, next);
    if (Starters.has(next->type) && leadsOn(word))
        forgetLandmark(next);

    if (word->type == KEY_CASE)
        return Landmark::Case;
    if (word->type == KEY_END)
        return BlocksWithEnd.has(next->type) || isWord(next, "LOOP") ? Landmark::End : Landmark::CaseEnd;
    // A function or IF EXISTS begins no statement either.
    if (Starters.has(word->type))
        return TokenSet{LPAREN, KEY_EXISTS, KEY_NOT}.has(next->type) ? Landmark::None : Landmark::End;
    // These two follow a query without being part of it: ON DUPLICATE KEY UPDATE, WITH CHECK OPTION.
    if ((word->type == KEY_ON && next->type == KEY_KEY)
        || (word->type == KEY_WITH && isOneOf(next, {"CHECK", "CASCADED", "LOCAL"}))) {
        word->type = RESERVED;
        return Landmark::End;
    }
    return Landmark::None;
}
