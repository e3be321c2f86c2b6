#include "grammars/support/Passing.h"

#include "grammars/support/Landmarks.h"

static pANTLR3_COMMON_TOKEN nextToken(pANTLR3_PARSER parser) {
    return parser->tstream->_LT(parser->tstream, 1);
}

static void goTo(pANTLR3_PARSER parser, ANTLR3_MARKER index) {
    parser->tstream->istream->seek(parser->tstream->istream, index);
}

static void consume(pANTLR3_PARSER parser) {
    parser->tstream->istream->consume(parser->tstream->istream);
}

void passTo(pANTLR3_PARSER parser, const TokenSet &ends) {
    for (;;) {
        pANTLR3_COMMON_TOKEN token = nextToken(parser);
        if (endsAll(token) || ends.has(token->type))
            return;
        if (opensPair(token))
            goTo(parser, partnerOf(token));
        consume(parser);
    }
}

void passAll(pANTLR3_PARSER parser, const TokenSet &words) {
    while (words.has(nextToken(parser)->type))
        consume(parser);
}

void passWord(pANTLR3_PARSER parser) {
    pANTLR3_COMMON_TOKEN token = nextToken(parser);
    if (opensPair(token) && !holdsQuery(token))
        goTo(parser, partnerOf(token));
    consume(parser);
}

void passToQueryInside(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN open) {
    ANTLR3_MARKER closing = partnerOf(open);
    while (nextToken(parser)->index < closing && !opensQuery(nextToken(parser)))
        passWord(parser);
}

void passToClosing(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN open) {
    if (open != nullptr && opensPair(open))
        goTo(parser, partnerOf(open));
}
