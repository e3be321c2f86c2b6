#include "grammars/support/Roots.h"

static const char *startOf(pANTLR3_COMMON_TOKEN token) {
    return reinterpret_cast<const char *>(token->start);
}

pANTLR3_BASE_TREE newRoot(pANTLR3_PARSER parser, pANTLR3_BASE_TREE_ADAPTOR adaptor, ANTLR3_UINT32 type,
                          pANTLR3_COMMON_TOKEN first, pANTLR3_BASE_TREE children) {
    static char noText[] = "";
    auto root = static_cast<pANTLR3_BASE_TREE>(
        adaptor->createTypeText(adaptor, type, reinterpret_cast<pANTLR3_UINT8>(noText)));
    spanToLast(parser, root->getToken(root), first);
    adaptor->addChild(adaptor, root, children);
    return root;
}

void spanToLast(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first) {
    if (root == nullptr || first == nullptr || first->type == ANTLR3_TOKEN_EOF)
        return;
    pANTLR3_COMMON_TOKEN last = parser->tstream->_LT(parser->tstream, -1);
    // What has read no word has no place.
    if (last != nullptr && last->start >= first->start)
        setSpan(root, startOf(first), reinterpret_cast<const char *>(last->stop));
}

void spanToNext(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root) {
    if (root == nullptr)
        return;
    pANTLR3_COMMON_TOKEN next = parser->tstream->_LT(parser->tstream, 1);
    const char *end = next->type != ANTLR3_TOKEN_EOF
        ? startOf(next)
        : static_cast<const char *>(root->input->data) + root->input->sizeBuf;
    setSpan(root, startOf(root), end - 1);
}

void spanBlock(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first, pANTLR3_COMMON_TOKEN end) {
    if (end != nullptr)
        spanToLast(parser, root, first);
    else if (root != nullptr)
        setSpan(root, startOf(first), nullptr);
}
