#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/sqlite/Landmarks.h"

namespace sqlite {

/** What the rules of SQLite.g ask about the next words, beside the common questions. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    /** At CREATE: the keyword of what it makes, temporary or not. */
    TokenType created() const { return createdAfter({KEY_TEMP, KEY_TEMPORARY}); }

    /** In UPDATE and DELETE: skips up to one of the clauses, and so over a target, its hints and a FROM. */
    void skipToOneOf(const TokenSet &clauses) { skipTo(clauses | queryEnd); }

    /** True at a qualifier in brackets before a name without them: [main].t */
    bool atBracketedParent() const { return next(2).is(PERIOD) && next(3).is(IDENT) && !endsPart(next(3)); }
};

} // namespace sqlite
