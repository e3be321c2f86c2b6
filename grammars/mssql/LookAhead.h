#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/mssql/Landmarks.h"

namespace mssql {

/** What the rules of MSSQL.g ask about the next words, beside the common questions. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    // ---- stored programs and blocks

    /** At CREATE or ALTER: true when it defines one of these. */
    bool defines(const TokenSet &kinds) const {
        return next().isIn({KEY_CREATE, KEY_ALTER}) && definedBy(next()).isIn(kinds);
    }

    /** After the name of a procedure: skips its number, `;2`. */
    void skipNumber();

    /** True at the name of a parameter: not at RETURNS, and not after the name of a trigger whose ON is missing. */
    bool atParameter() const;

    /** Skips the type of a parameter with its default value and direction, or the one that a function returns. */
    void skipType() override;

    /** In DECLARE: skips the type and the value of a variable, or the options of a cursor. */
    void skipToNextVariable();

    /** Skips the options of a program, and the AS after them. */
    void skipToBody();

    bool beginsBlock(const Word &word) const override { return opensBlock(word); }

    /** The next stored program ends all that is open, like the end of the batch. */
    bool endsBranch(const Word &word) const override;

    /** After BEGIN or END: skips TRY, CATCH or ATOMIC. */
    void skipKindOfBlock();
    void skipEndLabel() override { skipKindOfBlock(); }

    /** After END TRY: true at BEGIN CATCH. */
    bool atCatch() const { return last().spells(KEY_TRY) && next().is(KEY_BEGIN) && next(2).spells(KEY_CATCH); }

    /** Skips up to the ELSE of an IF, over a semicolon before it; or stays after the statement. */
    void skipToElse();

    // ---- changes of data

    /** True when INSERT, UPDATE, DELETE or MERGE begins at the word, or after the queries of WITH that do. */
    bool beginsDml(const Word &first) const { return dmlAt(first) != 0; }

    /** The same, but false for a MERGE before version 10, which is skipped. */
    bool beginsKnownDml(const Word &first) const;

    /** Skips the hints and the columns of an INSERT. */
    void skipToOutput();

    // ---- queries and tables

    bool atNamespaces() const { return at(KEY_XMLNAMESPACES) && next(2).is(LPAREN) && !next(2).after().is(KEY_AS); }

    /** After the last query of a chain: skips COMPUTE, FOR XML, OPTION and WITH CHECK OPTION. */
    void skipAfterQueries();

    /** After the number of TOP: skips PERCENT and WITH TIES. */
    void skipTopOptions();

    /** True at `x = a` and `'x' = a`. */
    bool atLeadingAlias() const { return atAliasName() && next(2).is(EQUAL); }

    /** True at the name of a table function: f(, s.f(, @x.nodes(, OPENQUERY(. */
    bool atTableFunction() const;

    /** Skips what may stand before the alias of a table: FOR SYSTEM_TIME AS OF @d, WITH (NOLOCK). */
    void skipTableOptions();

    /** Skips the hints and the sample after an alias. */
    void skipToPivot() { skipRestOfTable({KEY_PIVOT, KEY_UNPIVOT}); }

private:
    TokenType dmlAt(const Word &first) const;
};

} // namespace mssql
