#include "grammars/support/Landmarks.h"

#include <vector>

#include "grammars/support/Words.h"

/** What `user1` of a token holds until the parser gives it a span. `user3` is the place of its partner, from 1 on. */
enum Mark : ANTLR3_UINT32 { OpensQuery = 1, LeadsToQuery = 2, HoldsQuery = 4, End = 8 };

static pANTLR3_VECTOR tokensOf(pANTLR3_PARSER parser) {
    return static_cast<pANTLR3_COMMON_TOKEN_STREAM>(parser->tstream->super)->tokens;
}

static pANTLR3_COMMON_TOKEN tokenAt(pANTLR3_VECTOR tokens, ANTLR3_UINT32 index) {
    return static_cast<pANTLR3_COMMON_TOKEN>(tokens->elements[index].element);
}

/** `caseEnds` holds the END words of the same statement further on that no CASE has claimed yet. */
static void markWord(pANTLR3_COMMON_TOKEN word, Landmark landmark, bool isLast,
                     std::vector<pANTLR3_COMMON_TOKEN> &caseEnds) {
    if (landmark == Landmark::End || (landmark == Landmark::CaseEnd && isLast))
        word->user1 = End;
    if (landmark == Landmark::CaseEnd) {
        caseEnds.push_back(word);
    } else if (landmark == Landmark::Case && !caseEnds.empty()) {
        forgetLandmark(caseEnds.back());
        caseEnds.pop_back();
    }
}

/**
 * Marks what the next word tells, from the end to the start: what follows a word is known when it is reached.
 * Gives the number of closing parentheses that each statement misses, the last statement first.
 */
static std::vector<int> markWords(pANTLR3_VECTOR tokens, const LandmarkTypes &types, TellByNext tellByNext) {
    std::vector<int> missing(1, 0);
    std::vector<pANTLR3_COMMON_TOKEN> caseEnds;
    pANTLR3_COMMON_TOKEN next = nullptr;
    for (ANTLR3_UINT32 i = tokens->count; i-- > 0;) {
        pANTLR3_COMMON_TOKEN token = tokenAt(tokens, i);
        if (token->channel != ANTLR3_TOKEN_DEFAULT_CHANNEL)
            continue;
        if (token->type == types.semicolon) {
            token->user1 = End;
            missing.push_back(0);
            caseEnds.clear();
        } else if (token->type == types.close) {
            --missing.back();
        } else if (token->type == types.open) {
            ++missing.back();
            if (next != nullptr && next->type == types.query)
                token->user1 = OpensQuery | LeadsToQuery;
            else if (next != nullptr && next->type == types.open)
                token->user1 = next->user1 & LeadsToQuery;
        } else {
            bool isLast = next == nullptr || next->type == types.semicolon;
            markWord(token, tellByNext(token, next), isLast, caseEnds);
        }
        next = token;
    }
    return missing;
}

/** An opening parenthesis whose closing one is not reached yet. */
struct Opening {
    ANTLR3_UINT32 index;
    bool isCall;      ///< of a function that takes no FROM, unlike TRIM(LEADING 'x' FROM a)
    bool holdsClause; ///< a clause of a query began behind it, so that the call must have ended before
};

static void findPairs(pANTLR3_VECTOR tokens, const LandmarkTypes &types, std::vector<int> missing) {
    std::vector<Opening> openings;
    ANTLR3_UINT32 lastQuery = 0;
    pANTLR3_COMMON_TOKEN before = nullptr;
    for (ANTLR3_UINT32 i = 0; i < tokens->count; ++i) {
        pANTLR3_COMMON_TOKEN token = tokenAt(tokens, i);
        if (token->channel != ANTLR3_TOKEN_DEFAULT_CHANNEL)
            continue;
        if (token->type == types.semicolon) {
            openings.clear();
            missing.pop_back();
        } else if (token->type == types.open) {
            if (opensQuery(token))
                lastQuery = i;
            bool isCall = !leadsToQuery(token)
                && !isOneOf(before, {"EXTRACT", "MID", "OVERLAY", "SUBSTR", "SUBSTRING", "TRIM"});
            openings.push_back({i, isCall, false});
        } else if (token->type == types.close && !openings.empty()) {
            for (; missing.back() > 0 && openings.back().holdsClause && openings.size() > 1; --missing.back())
                openings.pop_back();
            ANTLR3_UINT32 opening = openings.back().index;
            openings.pop_back();
            token->user3 = opening + 1;
            tokenAt(tokens, opening)->user3 = i + 1;
            if (lastQuery >= opening)
                tokenAt(tokens, opening)->user1 |= HoldsQuery;
        } else if (types.clauses.has(token->type) && !openings.empty()) {
            openings.back().holdsClause = openings.back().isCall;
        }
        before = token;
    }
}

void findLandmarks(pANTLR3_PARSER parser, const LandmarkTypes &types, TellByNext tellByNext) {
    pANTLR3_VECTOR tokens = tokensOf(parser);
    findPairs(tokens, types, markWords(tokens, types, tellByNext));
}

void forgetLandmark(pANTLR3_COMMON_TOKEN next) {
    next->user1 = 0;
}

bool opensPair(pANTLR3_COMMON_TOKEN token) {
    return partnerOf(token) > token->index;
}

bool closesPair(pANTLR3_COMMON_TOKEN token) {
    return partnerOf(token) != -1 && partnerOf(token) < token->index;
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

bool isEnd(pANTLR3_COMMON_TOKEN token) {
    return (token->user1 & End) != 0;
}

bool endsAll(pANTLR3_COMMON_TOKEN token) {
    return token->type == ANTLR3_TOKEN_EOF || isEnd(token) || closesPair(token);
}

ANTLR3_MARKER partnerOf(pANTLR3_COMMON_TOKEN parenthesis) {
    return static_cast<ANTLR3_MARKER>(parenthesis->user3) - 1;
}

pANTLR3_COMMON_TOKEN behindPair(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN open) {
    if (!opensPair(open))
        return nullptr;
    pANTLR3_VECTOR tokens = tokensOf(parser);
    for (auto i = static_cast<ANTLR3_UINT32>(partnerOf(open)) + 1; i < tokens->count; ++i) {
        if (tokenAt(tokens, i)->channel == ANTLR3_TOKEN_DEFAULT_CHANNEL)
            return tokenAt(tokens, i);
    }
    return nullptr;
}
