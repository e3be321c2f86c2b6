#include "grammars/support/Roots.h"

#include "grammars/support/Span.h"

static const Word &nextWord(pANTLR3_PARSER parser) {
    return WordStream::wordOf(parser->tstream->_LT(parser->tstream, 1));
}

bool hasRead(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN first) {
    return first != nullptr && &WordStream::wordOf(first) < &nextWord(parser);
}

static const char *lastCharacter(const Word &next, SpanEnd end) {
    const Word &last = next.previous();
    if (end == SpanEnd::Open)
        return nullptr;
    if (end == SpanEnd::LastWord)
        return &last.text().back();
    if (!next.isEndOfText())
        return next.text().data() - 1;
    pANTLR3_INPUT_STREAM text = last.token()->input;
    return static_cast<const char *>(text->data) + text->sizeBuf - 1;
}

void span(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first, SpanEnd end) {
    if (root != nullptr && hasRead(parser, first))
        setSpan(root, textOf(first).data(), lastCharacter(nextWord(parser), end));
}

pANTLR3_BASE_TREE newRoot(pANTLR3_PARSER parser, pANTLR3_BASE_TREE_ADAPTOR adaptor, TokenType type,
                          pANTLR3_COMMON_TOKEN first, pANTLR3_BASE_TREE children, SpanEnd end) {
    static ANTLR3_UINT8 noText[] = "";
    auto token = static_cast<pANTLR3_COMMON_TOKEN>(adaptor->createToken(adaptor, type, noText));
    span(parser, token, first, end);
    // A rule collects its children under a nil node. Giving that node a token makes it the root without moving them.
    if (children != nullptr && children->isNilNode(children)) {
        static_cast<pANTLR3_COMMON_TREE>(children->super)->token = token;
        return children;
    }
    auto root = static_cast<pANTLR3_BASE_TREE>(adaptor->create(adaptor, token));
    adaptor->addChild(adaptor, root, children);
    return root;
}

void retype(pANTLR3_COMMON_TOKEN word, TokenType type) {
    if (word != nullptr)
        word->type = type;
}
