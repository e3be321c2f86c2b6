#pragma once

#include <antlr3.h>

/*
 * The parser writes the characters that a construct covers on the token of its root node, and the walker reads them
 * there. A token's own first character is what the two values count from, so a span fits any length of text.
 */

/** Writes a span from `first` to `last`, both inclusive. A null `last` leaves it open: its end has not been typed. */
void setSpan(pANTLR3_COMMON_TOKEN root, const char *first, const char *last);

/** The first character of the construct, or null when the token carries no span. */
const char *spanStart(pANTLR3_COMMON_TOKEN root);

/** The last character of the construct, `CodeScope::OpenEnd` of an open span, or null when the token carries none. */
const char *spanEnd(pANTLR3_COMMON_TOKEN root);
