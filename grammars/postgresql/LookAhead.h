#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/postgresql/WordSets.h"

namespace postgresql {

/** What the rules of PostgreSQL.g ask about the next words, beside the common questions. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, CommonLandmarks(Words)) {}

    /** At CREATE: the keyword of what it makes, whatever options stand before that. */
    TokenType created() const {
        return createdBehind({KEY_OR, KEY_REPLACE, KEY_GLOBAL, KEY_LOCAL, KEY_TEMP, KEY_TEMPORARY});
    }
};

} // namespace postgresql
