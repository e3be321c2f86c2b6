#include "grammars/support/TreeWalk.h"

/** Advances to the UP that closes the current list of children. */
static void skipSiblings(pANTLR3_INT_STREAM nodes) {
    int depth = 0;
    for (;;) {
        ANTLR3_UINT32 type = nodes->_LA(nodes, 1);
        if (type == ANTLR3_TOKEN_EOF || (type == ANTLR3_TOKEN_UP && depth == 0))
            return;
        depth += type == ANTLR3_TOKEN_DOWN ? 1 : type == ANTLR3_TOKEN_UP ? -1 : 0;
        nodes->consume(nodes);
    }
}

void skipChildren(pANTLR3_INT_STREAM nodes) {
    if (nodes->_LA(nodes, 1) != ANTLR3_TOKEN_DOWN)
        return;
    nodes->consume(nodes);
    skipSiblings(nodes);
    nodes->consume(nodes);
}
