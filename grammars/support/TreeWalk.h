#pragma once

#include <antlr3.h>

/*
 * How a tree walker passes over nodes that it does not know. A tree reads as its root, DOWN, the children, UP; a root
 * without children stands alone.
 */

/** Goes on to the UP that closes the list of children. */
void passSiblings(pANTLR3_INT_STREAM nodes);

/** Behind a root: goes on to its next sibling. */
void passChildren(pANTLR3_INT_STREAM nodes);
