#pragma once

#include <antlr3.h>

/*
 * Which parentheses belong together, and which of them hold a query, is found once for the whole text, before the
 * parser reads it. Afterwards each of these questions costs the same, however deep the text is nested.
 */

/** The token types that a dialect gives to ( ) ; and to the word that begins a query. */
struct ParenthesisTokens {
    ANTLR3_UINT32 open;
    ANTLR3_UINT32 close;
    ANTLR3_UINT32 semicolon;
    ANTLR3_UINT32 query;
};

/** Finds the pairs. No pair reaches over a semicolon. For the `@init` of a parser's top rule. */
void pairParentheses(pANTLR3_PARSER parser, const ParenthesisTokens &tokens);

/** True for an opening parenthesis that has its closing one. */
bool isClosed(pANTLR3_COMMON_TOKEN open);

/** True for ( directly before a query: `(SELECT`. */
bool opensQuery(pANTLR3_COMMON_TOKEN open);

/** True also when further parentheses stand between: `((SELECT`. */
bool leadsToQuery(pANTLR3_COMMON_TOKEN open);

/** True for a closed pair with a query anywhere inside. */
bool holdsQuery(pANTLR3_COMMON_TOKEN open);

/** The place in the token stream of the ( or ) that belongs to `parenthesis`; that of a semicolon itself; else -1. */
ANTLR3_MARKER partnerOf(pANTLR3_COMMON_TOKEN parenthesis);

/** The word behind the pair that `open` begins; null when it is not closed, or closed by the last word of the text. */
pANTLR3_COMMON_TOKEN behindPair(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN open);
