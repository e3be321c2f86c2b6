#pragma once

#include <antlr3.h>

#include "grammars/support/TokenSet.h"

/*
 * Which parentheses belong together, which of them hold a query, and where a part of the text surely ends, is found
 * once for the whole text before the parser reads it. Afterwards each of these questions costs the same, however deep
 * the text is nested.
 */

/** The token types that a dialect gives to ( ) ; SELECT, and to the clauses that no call holds: FROM, WHERE ... */
struct LandmarkTypes {
    ANTLR3_UINT32 open;
    ANTLR3_UINT32 close;
    ANTLR3_UINT32 semicolon;
    ANTLR3_UINT32 query;
    TokenSet clauses;
};

/** What a word tells about the part of a statement that stands before it. */
enum class Landmark {
    None,
    End,    ///< the part surely ends here
    Case,   ///< CASE; the next END behind it belongs to it
    CaseEnd ///< END, which may belong to a CASE; without one, it ends the part when nothing follows in the statement
};

/** Looks at each word with the next one, which is null at the end. It may also give the word another type. */
using TellByNext = Landmark (*)(pANTLR3_COMMON_TOKEN word, pANTLR3_COMMON_TOKEN next);

/** For a `TellByNext`: the next word ends nothing, after all. */
void forgetLandmark(pANTLR3_COMMON_TOKEN next);

/**
 * Finds all landmarks. For the `@init` of a parser's top rule.
 *
 * No pair of parentheses reaches over a semicolon. When a closing one is still to be typed, it is taken for that of a
 * call: in `(SELECT sum(a FROM t)` the last one closes the query.
 */
void findLandmarks(pANTLR3_PARSER parser, const LandmarkTypes &types, TellByNext tellByNext);

/** True for ( directly before a query: `(SELECT`. */
bool opensQuery(pANTLR3_COMMON_TOKEN open);

/** True also when further parentheses stand between: `((SELECT`. */
bool leadsToQuery(pANTLR3_COMMON_TOKEN open);

/** True for a closed pair with a query anywhere inside. */
bool holdsQuery(pANTLR3_COMMON_TOKEN open);

/** True for ( with its ), which stands behind it, and for ) with its (. */
bool opensPair(pANTLR3_COMMON_TOKEN token);
bool closesPair(pANTLR3_COMMON_TOKEN token);

/** True for a semicolon, and for the words that `tellByNext` found. */
bool isEnd(pANTLR3_COMMON_TOKEN token);

/** True where every part of a statement ends: at such a word, at ) with its (, and at the end of the text. */
bool endsAll(pANTLR3_COMMON_TOKEN token);

/** The place in the token stream of the ( or ) that belongs to `parenthesis`, or -1. */
ANTLR3_MARKER partnerOf(pANTLR3_COMMON_TOKEN parenthesis);

/** The word behind the pair that `open` begins; null when it is not closed, or closed by the last word of the text. */
pANTLR3_COMMON_TOKEN behindPair(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN open);
