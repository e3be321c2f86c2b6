#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/mysql/Landmarks.h"

namespace mysql {

/** The predicates and skipping actions that MySQL.g needs in addition to the common ones. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    /**
     * At CREATE: returns the keyword for the kind of object, ignoring the options before it. Returns 0 anywhere else,
     * and if the server version does not support that kind.
     */
    TokenType created() const;

    /** After CREATE: skips the options. */
    void skipToCreated();

    /** True at the start of a block, or at its label. */
    bool atBlock() const;

    /** Skips the type that a function returns: VARCHAR(20) CHARACTER SET utf8. */
    void skipReturnType() override;

    /** Skips up to the body of a routine or a handler, and past the label of that body. */
    void skipToBody();

    /** Skips nothing in the declaration of a condition or a cursor, since neither has a type. */
    void skipType() override;

    /** Also stops at VALUE and SET, which can introduce the rows of an INSERT in MySQL. */
    void skipToRows() override;

    /** After DELETE: skips the options, and in a multi-table DELETE also the list of tables to delete from. */
    void skipToTables();

private:
    const Word &afterOptions(const Word &first) const;
    bool beginsBody(const Word &word) const;
};

} // namespace mysql
