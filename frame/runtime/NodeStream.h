#pragma once

#include <antlr3.h>

/**
 * The nodes of `tree` for a walker: each root, and after it DOWN, its children and UP, if it has any. The runtime's
 * own stream lists them by recursion, and so overflows the stack on a deep tree.
 */
pANTLR3_COMMON_TREE_NODE_STREAM newNodeStream(pANTLR3_BASE_TREE tree);
