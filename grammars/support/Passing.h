#pragma once

#include <antlr3.h>

#include "grammars/support/TokenSet.h"

/*
 * What no rule took is passed over at the end of the part that it stands in. A semicolon, the end of a block, and a
 * parenthesis that was opened before always stop.
 */

/** Passes over words, and over pairs of parentheses as a whole, up to the next one of `ends`. */
void passTo(pANTLR3_PARSER parser, const TokenSet &ends);

/** Passes over all words that are among `words`. */
void passAll(pANTLR3_PARSER parser, const TokenSet &words);

/** Passes over one word, or over a pair of parentheses as a whole unless a query stands inside. */
void passWord(pANTLR3_PARSER parser);

/** Inside of the pair that `open` begins: passes to the next query in parentheses, or else to the closing one. */
void passToQueryInside(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN open);

/** Goes to the parenthesis that closes `open`. Without one it stays. */
void passToClosing(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN open);
