#include "grammars/support/Roots.h"

static const char *startOf(pANTLR3_COMMON_TOKEN token) {
    return reinterpret_cast<const char *>(token->start);
}

static pANTLR3_BASE_TREE newNode(pANTLR3_BASE_TREE_ADAPTOR adaptor, ANTLR3_UINT32 type, pANTLR3_BASE_TREE children) {
    static char noText[] = "";
    auto node = static_cast<pANTLR3_BASE_TREE>(
        adaptor->createTypeText(adaptor, type, reinterpret_cast<pANTLR3_UINT8>(noText)));
    adaptor->addChild(adaptor, node, children);
    return node;
}

pANTLR3_BASE_TREE newRoot(pANTLR3_PARSER parser, pANTLR3_BASE_TREE_ADAPTOR adaptor, ANTLR3_UINT32 type,
                          pANTLR3_COMMON_TOKEN first, pANTLR3_BASE_TREE children) {
    pANTLR3_BASE_TREE root = newNode(adaptor, type, children);
    spanToLast(parser, root->getToken(root), first);
    return root;
}

pANTLR3_BASE_TREE newRootToNext(pANTLR3_PARSER parser, pANTLR3_BASE_TREE_ADAPTOR adaptor, ANTLR3_UINT32 type,
                                pANTLR3_COMMON_TOKEN first, pANTLR3_BASE_TREE children) {
    pANTLR3_BASE_TREE root = newNode(adaptor, type, children);
    spanToNext(parser, root->getToken(root), first);
    return root;
}

bool hasRead(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN first) {
    pANTLR3_COMMON_TOKEN last = parser->tstream->_LT(parser->tstream, -1);
    return first->type != ANTLR3_TOKEN_EOF && last != nullptr && last->start >= first->start;
}

void spanToLast(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first) {
    if (root != nullptr && first != nullptr && hasRead(parser, first))
        setSpan(root, startOf(first), reinterpret_cast<const char *>(parser->tstream->_LT(parser->tstream, -1)->stop));
}

void spanToNext(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first) {
    if (root == nullptr || first == nullptr)
        return;
    pANTLR3_COMMON_TOKEN next = parser->tstream->_LT(parser->tstream, 1);
    const char *end = next->type != ANTLR3_TOKEN_EOF
        ? startOf(next)
        : static_cast<const char *>(first->input->data) + first->input->sizeBuf;
    setSpan(root, startOf(first), end - 1);
}

void spanBlock(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first, pANTLR3_COMMON_TOKEN end) {
    if (end != nullptr)
        spanToLast(parser, root, first);
    else if (root != nullptr)
        setSpan(root, startOf(first), nullptr);
}
