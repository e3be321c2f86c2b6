#include "frame/runtime/NodeStream.h"

#include <vector>

/** A node whose children are being listed. */
struct OpenNode {
    pANTLR3_VECTOR children;
    ANTLR3_UINT32 listed;
    bool hasRoot; ///< false for a nil node, which is only a list of trees
};

static void listNodes(pANTLR3_COMMON_TREE_NODE_STREAM stream) {
    std::vector<OpenNode> open;
    auto add = [stream](pANTLR3_BASE_TREE node) { stream->nodes->add(stream->nodes, node, nullptr); };
    auto enter = [&](pANTLR3_BASE_TREE node) {
        bool hasRoot = !node->isNilNode(node);
        if (hasRoot)
            add(node);
        if (node->children == nullptr || node->children->count == 0)
            return;
        if (hasRoot)
            add(&stream->DOWN.baseTree);
        open.push_back({node->children, 0, hasRoot});
    };

    enter(stream->root);
    while (!open.empty()) {
        OpenNode &node = open.back();
        if (node.listed < node.children->count) {
            enter(static_cast<pANTLR3_BASE_TREE>(node.children->elements[node.listed++].element));
        } else {
            if (node.hasRoot)
                add(&stream->UP.baseTree);
            open.pop_back();
        }
    }
}

/** Replaces the ANTLR runtime's `LA`, which goes through five calls. Walkers spend most of their time here. */
static ANTLR3_UINT32 typeAhead(pANTLR3_INT_STREAM self, ANTLR3_INT32 distance) {
    auto walked = static_cast<pANTLR3_TREE_NODE_STREAM>(self->super);
    pANTLR3_VECTOR nodes = walked->ctns->nodes;
    auto index = static_cast<ANTLR3_UINT32>(walked->ctns->p + distance - 1);
    pANTLR3_BASE_TREE node = distance > 0 && index < nodes->count
                                 ? static_cast<pANTLR3_BASE_TREE>(nodes->elements[index].element)
                                 : walked->_LT(walked, distance);
    pANTLR3_COMMON_TOKEN token = node != nullptr ? static_cast<pANTLR3_COMMON_TREE>(node->super)->token : nullptr;
    return token != nullptr ? token->type : ANTLR3_TOKEN_INVALID;
}

pANTLR3_COMMON_TREE_NODE_STREAM newNodeStream(pANTLR3_BASE_TREE tree) {
    pANTLR3_COMMON_TREE_NODE_STREAM stream = antlr3CommonTreeNodeStreamNewTree(tree, ANTLR3_SIZE_HINT);
    listNodes(stream);
    // If `p` stayed at -1, the stream would fill the node list again by itself.
    stream->p = 0;
    stream->tnstream->istream->_LA = typeAhead;
    return stream;
}
