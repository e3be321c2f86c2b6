#pragma once

#include <antlr3.h>

/*
 * Lets a tree walker skip nodes that it does not know. In the walker's input, a tree appears as its root, DOWN, the
 * children and UP; a node without children has no DOWN or UP.
 */

/** Skips the children, if any, of the node that was just consumed. */
void skipChildren(pANTLR3_INT_STREAM nodes);
