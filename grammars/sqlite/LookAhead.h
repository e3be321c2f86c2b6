#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/sqlite/Landmarks.h"

namespace sqlite {

/** The predicates and skipping actions that SQLite.g needs in addition to the common ones. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    /** At CREATE: returns the keyword for the kind of object, ignoring TEMP and TEMPORARY. */
    TokenType created() const { return createdAfter({KEY_TEMP, KEY_TEMPORARY}); }

    /** In UPDATE and DELETE: skips up to one of the clauses, past the target table, its hints and any FROM clause. */
    void skipToOneOf(const TokenSet &clauses) { skipTo(clauses | queryEnd); }

    /** At a name in brackets: true if it qualifies a name without brackets, as in `[main].t`. */
    bool atBracketedParent() const { return next(2).is(PERIOD) && next(3).is(IDENT) && !endsPart(next(3)); }
};

} // namespace sqlite
