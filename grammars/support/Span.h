#pragma once

#include <antlr3.h>

/*
 * A span is the range of characters that a construct covers. The parser stores it on the token of the construct's root
 * node, and the walker reads it from there. The token's fields `user1` and `user2` are too small for pointers, so they
 * contain offsets from the token's own first character.
 */

/**
 * Stores the span from `first` to `last`, inclusive. A null `last` means an open span, whose end has not been typed.
 */
void setSpan(pANTLR3_COMMON_TOKEN root, const char *first, const char *last);

/** Returns the first character of the span, or null if the token has no span. */
const char *spanStart(pANTLR3_COMMON_TOKEN root);

/** Returns the last character of the span, `CodeScope::OpenEnd` if it is open, or null if the token has no span. */
const char *spanEnd(pANTLR3_COMMON_TOKEN root);
