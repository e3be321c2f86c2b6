#include "grammars/support/Parentheses.h"

#include <vector>

/** What `user1` of an opening parenthesis holds. Its `user3` is the place of its partner, counted from 1. */
enum Mark : ANTLR3_UINT32 { OpensQuery = 1, LeadsToQuery = 2, HoldsQuery = 4 };

static pANTLR3_VECTOR tokensOf(pANTLR3_PARSER parser) {
    return static_cast<pANTLR3_COMMON_TOKEN_STREAM>(parser->tstream->super)->tokens;
}

static pANTLR3_COMMON_TOKEN tokenAt(pANTLR3_VECTOR tokens, ANTLR3_UINT32 index) {
    return static_cast<pANTLR3_COMMON_TOKEN>(tokens->elements[index].element);
}

static void setPartner(pANTLR3_COMMON_TOKEN token, ANTLR3_UINT32 index) {
    token->user3 = index + 1;
}

void pairParentheses(pANTLR3_PARSER parser, const ParenthesisTokens &types) {
    pANTLR3_VECTOR tokens = tokensOf(parser);
    std::vector<ANTLR3_UINT32> closing;
    pANTLR3_COMMON_TOKEN next = nullptr;
    ANTLR3_UINT32 nextQuery = tokens->count;
    // From the end to the start: what follows an opening parenthesis is known when it is reached.
    for (ANTLR3_UINT32 i = tokens->count; i-- > 0;) {
        pANTLR3_COMMON_TOKEN token = tokenAt(tokens, i);
        if (token->channel != ANTLR3_TOKEN_DEFAULT_CHANNEL)
            continue;
        if (token->type == types.semicolon) {
            setPartner(token, i);
            closing.clear();
        } else if (token->type == types.close) {
            closing.push_back(i);
        } else if (token->type == types.open) {
            if (next != nullptr && next->type == types.query) {
                token->user1 = OpensQuery | LeadsToQuery;
                nextQuery = i;
            } else if (next != nullptr && next->type == types.open) {
                token->user1 = next->user1 & LeadsToQuery;
            }
            if (!closing.empty()) {
                setPartner(token, closing.back());
                setPartner(tokenAt(tokens, closing.back()), i);
                if (nextQuery < closing.back())
                    token->user1 |= HoldsQuery;
                closing.pop_back();
            }
        }
        next = token;
    }
}

bool isClosed(pANTLR3_COMMON_TOKEN open) {
    return open->user3 != 0;
}

bool opensQuery(pANTLR3_COMMON_TOKEN open) {
    return (open->user1 & OpensQuery) != 0;
}

bool leadsToQuery(pANTLR3_COMMON_TOKEN open) {
    return (open->user1 & LeadsToQuery) != 0;
}

bool holdsQuery(pANTLR3_COMMON_TOKEN open) {
    return (open->user1 & HoldsQuery) != 0;
}

ANTLR3_MARKER partnerOf(pANTLR3_COMMON_TOKEN parenthesis) {
    return static_cast<ANTLR3_MARKER>(parenthesis->user3) - 1;
}

pANTLR3_COMMON_TOKEN behindPair(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN open) {
    if (!isClosed(open))
        return nullptr;
    pANTLR3_VECTOR tokens = tokensOf(parser);
    for (auto i = static_cast<ANTLR3_UINT32>(partnerOf(open)) + 1; i < tokens->count; ++i) {
        if (tokenAt(tokens, i)->channel == ANTLR3_TOKEN_DEFAULT_CHANNEL)
            return tokenAt(tokens, i);
    }
    return nullptr;
}
