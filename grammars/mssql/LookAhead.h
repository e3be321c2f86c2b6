#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/mssql/Landmarks.h"

namespace mssql {

/** The predicates and skipping functions that MSSQL.g needs in addition to the common ones. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    // ---- stored programs and blocks

    /** True at a CREATE or ALTER that defines an object of one of these kinds. */
    bool defines(const TokenSet &kinds) const {
        return next().isIn({KEY_CREATE, KEY_ALTER}) && definedKind(next()).isIn(kinds);
    }

    /** After the name of a procedure: skips its number, `;2`. */
    void skipProcedureNumber();

    /** True at the name of a parameter. RETURNS is not one, nor is a word after the name of a trigger that lacks ON. */
    bool atParameter() const;

    /** Skips the type of a parameter with its default value and direction, or the return type of a function. */
    void skipType() override;

    /** In DECLARE: skips the type and the value of a variable, or the options of a cursor. */
    void skipToNextVariable();

    /** Skips the options of a stored program and the AS after them. */
    void skipToBody();

    bool beginsBlock(const Word &word) const override { return opensBlock(word); }

    /** The definition of the next stored program closes all open blocks, as the end of the batch does. */
    bool endsBranch(const Word &word) const override;

    /** After BEGIN or END: skips TRY, CATCH or ATOMIC. */
    void skipKindOfBlock();
    void skipEndLabel() override { skipKindOfBlock(); }

    /** After END TRY: true at BEGIN CATCH. */
    bool atCatch() const { return last().spells(KEY_TRY) && next().is(KEY_BEGIN) && next(2).spells(KEY_CATCH); }

    /** After the first branch of an IF: skips the semicolon if ELSE follows it. */
    void skipToElse();

    // ---- DML statements

    /** True if an INSERT, UPDATE, DELETE or MERGE statement begins at the word, with or without a WITH clause. */
    bool beginsDml(const Word &first) const { return dmlAt(first) != 0; }

    /** Like `beginsDml`, but false for MERGE before version 10, where that statement is skipped. */
    bool beginsKnownDml(const Word &first) const;

    /** Skips the table hints and the column list of an INSERT. */
    void skipToOutput();

    // ---- queries and tables

    /** True at `XMLNAMESPACES (...)`, unless that is the name and the column list of a CTE. */
    bool atNamespaces() const { return at(KEY_XMLNAMESPACES) && next(2).is(LPAREN) && !next(2).after().is(KEY_AS); }

    /** After the last query of a chain: skips COMPUTE, FOR XML, OPTION and WITH CHECK OPTION. */
    void skipAfterQueries();

    /** After the number of TOP: skips PERCENT and WITH TIES. */
    void skipTopOptions();

    /** True at a select item that begins with its alias: `x = a`, `'x' = a`. */
    bool atLeadingAlias() const { return atAliasName() && next(2).is(EQUAL); }

    /** True at the name of a table function: f(, s.f(, @x.nodes(, OPENQUERY(. */
    bool atTableFunction() const;

    /** Skips the clauses between a table and its alias: FOR SYSTEM_TIME AS OF @d, FOR PATH, WITH (NOLOCK), (NOLOCK). */
    void skipTableOptions();

    /** Skips the table hints and TABLESAMPLE after an alias. */
    void skipToPivot() { skipRestOfTable({KEY_PIVOT, KEY_UNPIVOT}); }

private:
    TokenType dmlAt(const Word &first) const;
};

} // namespace mssql
