#pragma once

#include <antlr3.h>

/*
 * How a tree walker skips nodes that it does not know. A tree reads as its root, DOWN, the children, UP; a root
 * without children stands alone.
 */

/** After a root: goes on to its next sibling. */
void skipChildren(pANTLR3_INT_STREAM nodes);
