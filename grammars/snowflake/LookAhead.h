#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/snowflake/Landmarks.h"

namespace snowflake {

/** The predicates and skipping functions that Snowflake.g needs in addition to the common ones. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    // ---- definitions

    /** At CREATE: returns the keyword after the options, such as KEY_TABLE, KEY_VIEW or KEY_TASK. Elsewhere 0. */
    TokenType createdKind() const;

    /** True at the CREATE of a procedure or function, unless its name is reserved. */
    bool atProgram() const;

    /** True at the declaration of a procedure: `f PROCEDURE (a INT)`. */
    bool atNestedProgram() const { return next(2).spells(KEY_PROCEDURE) && next(3).is(LPAREN); }

    /** After CREATE: skips the options before PROCEDURE or FUNCTION. */
    void skipToCreated();

    /** At PROCEDURE or FUNCTION. A procedure returns a value too, so it is modelled as a function. */
    void beginRoutine() { next().setType(KEY_FUNCTION); }

    /** Before the name of a parameter: skips IN, OUT and INOUT. */
    void beginParameter();

    /** True at an unnamed parameter, which consists of a single word for its type. */
    bool atUnnamedParameter() const { return atName() && (next(2).isIn({COMMA, RPAREN}) || endsStatement(next(2))); }

    /** Skips the options before RETURNS. Also stops at LANGUAGE, EXECUTE AS or the body. */
    void skipToReturns();

    /** Skips the return type and the options after it, up to LANGUAGE, EXECUTE AS or the body. */
    void skipReturnType() override;

    /** Skips the remaining options and the AS after them. Also skips the body if it is not written in SQL. */
    void skipToBody();

    /** Skips the rest of the definition, unless a second block follows, which is the next statement. */
    void skipAfterBody();

    // ---- declarations and blocks

    /** The END of a block is never followed by a label, so `end DATE` declares a variable. */
    bool atDeclaration() const override;

    /** A variable may be named CASE or WHEN. */
    void beginDeclaration() override;

    /** A comma ends the type of a parameter, but not of a variable. `x := 1` and `x DEFAULT 1` have no type. */
    void skipType() override;

    /** True at a block, an IF, a CASE or a loop. */
    bool atBlock() const;

    /** BEGIN NAME t starts a transaction, and `begin CURSOR FOR` declares a cursor. */
    bool beginsBlock(const Word &word) const override;

    /** Skips the header of a task up to the block that it runs, or the whole statement if it runs no block. */
    void skipToTaskBlock();

    /** A CASE statement may be closed by a plain END as well as by END CASE. */
    bool atBlockEnd() const override;

    /** Only the END of a loop may be followed by a label. */
    void skipEndLabel() override;

    // ---- DML statements

    /** After INSERT: true for a multi-table insert, INSERT ALL or INSERT FIRST. */
    bool atMultiTable() const;

    /** Skips the WHEN and INTO clauses of a multi-table insert, including their subqueries, up to its source query. */
    void skipToSource();

    // ---- queries and tables

    /** Skips TOP 10. */
    void skipTop();

    /** True at `*` or `t.*` if more words follow in the same item, such as EXCLUDE or RENAME. */
    bool atStarWithClauses() const;

    /** After the star: skips ILIKE and EXCLUDE, up to REPLACE or RENAME or to the end of the item. */
    void skipToStarClause();

    /** True at a table function, f(a) or s.f(a), and at db..t, which is skipped in the same way. */
    bool atTableFunction() const;

    /** At a comma after a row of VALUES in FROM: true if another row follows, false if another table does. */
    bool atNextRow() const { return next(2).is(LPAREN) && !next(2).has(LeadsToQuery); }

    /** Skips the clauses between a table and its alias, such as AT (...) and PIVOT (...). */
    void skipTableClauses();

    /** After the alias of a table: skips clauses such as SAMPLE, and START WITH with its whole list of conditions. */
    void skipStartWith();

private:
    void expectName();
    bool beginsBody(const Word &word) const;
    bool endsParameter(const Word &word) const;
    bool endsReturnType(const Word &word) const;
};

} // namespace snowflake
