#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/mysql/Landmarks.h"

namespace mysql {

/** What the rules of MySQL.g ask about the next words, beside the common questions. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    /** At CREATE: the keyword of what it makes, whatever options stand before that. 0 when the server is too old. */
    TokenType created() const;

    /** After CREATE: skips the options. */
    void skipToCreated();

    /** True at a block, before which a label may stand. */
    bool atBlock() const;

    /** Skips the type that a function returns: VARCHAR(20) CHARACTER SET utf8. */
    void skipReturnType() override;

    /** Skips up to the statement that a routine or a handler runs, and over its label. */
    void skipToBody();

    /** A named condition has no type, like a cursor. */
    void skipType() override;

    /** Skips up to the query or to the lists that give the rows of an INSERT. */
    void skipToRows();

    /** After DELETE: skips the options, and the names of the tables that lose rows when others are read too. */
    void skipToTables();

private:
    const Word &afterOptions(const Word &first) const;
    bool beginsBody(const Word &word) const;
};

} // namespace mysql
