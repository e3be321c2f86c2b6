#pragma once

#include <antlr3.h>

/**
 * Creates a tree walker's input: each node of `tree`, followed by DOWN, its children and UP if it has children. The
 * ANTLR runtime would build this list recursively, and overflow the stack on a deep tree.
 */
pANTLR3_COMMON_TREE_NODE_STREAM newNodeStream(pANTLR3_BASE_TREE tree);
