#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/snowflake/Landmarks.h"

namespace snowflake {

/** What the rules of Snowflake.g ask about the next words, beside the common questions. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    // ---- definitions

    /** At CREATE: the keyword of the table or view that it makes, whatever options stand before that. */
    TokenType created() const;

    /** True at the CREATE of a procedure or function, unless its name is reserved. */
    bool atProgram() const;

    /** After that CREATE: skips the options. A procedure returns a value too, and so is known as a function. */
    void skipToCreated();

    /** Before the name of a parameter: skips IN, OUT and INOUT. */
    void beginParameter();

    /** True at a parameter of one word, which is its type. */
    bool atLoneType() const { return atName() && (next(2).isIn({COMMA, RPAREN}) || endsStatement(next(2))); }

    /** Skips options, or the type after RETURNS with those that follow it: up to LANGUAGE, EXECUTE AS or the body. */
    void skipToReturns();
    void skipReturnType() override;

    /** Skips all further options and the AS after them, and the body too when it is not written in SQL. */
    void skipToBody();

    /** Skips the rest of the definition. A further block is the next statement. */
    void skipAfterBody();

    // ---- declarations and blocks

    /** No label stands after the END of a block, so `end DATE` declares a variable. */
    bool atDeclaration() const override;

    /** A variable may be named CASE or WHEN. */
    void beginDeclaration() override;

    /** The type of a variable goes on after a comma too. One that begins with its value has none. */
    void skipType() override;

    /** True at a block, an IF, a CASE or a loop. */
    bool atBlock() const;

    /** BEGIN NAME t starts a transaction, and `begin CURSOR FOR` declares a cursor. */
    bool beginsBlock(const Word &word) const override;

    /** Skips the head of a task, up to the block that it runs or else to its end. */
    void skipToTaskBlock();

    /** END alone closes a CASE too. */
    bool atBlockEnd() const override;

    /** Only a loop has a label. */
    void skipEndLabel() override;

    // ---- changes of data

    /** After INSERT: true when it fills more than one table. */
    bool atMultiTable() const;

    /** Skips the WHEN and INTO clauses of such an INSERT, with the queries inside of them. */
    void skipToSource();

    // ---- queries and tables

    /** Skips TOP 10. */
    void skipTop();

    /** True at a star, with qualifiers or without, that words of its own follow. */
    bool atStarWithClauses() const;

    /** After it: skips ILIKE and EXCLUDE, up to REPLACE or RENAME or to the end of the item. */
    void skipToStarClause();

    /** True at a name that is not that of a table: f(a), s.f(a), db..t. */
    bool atTableFunction() const;

    /** After a row of VALUES in FROM: true at the comma before the next one, and not before another table. */
    bool atFurtherRow() const { return next(2).is(LPAREN) && !next(2).has(LeadsToQuery); }

    /** Skips what may stand between a table and its alias: AT (...), PIVOT (...) and their like. */
    void skipTableClauses();

    /** After the alias: skips SAMPLE and its like, and the whole list of START WITH. */
    void skipStartWith();

private:
    void expectName();
    bool beginsBody(const Word &word) const;
    bool endsParameter(const Word &word) const;
    bool endsReturnType(const Word &word) const;
};

} // namespace snowflake
