#pragma once

#include <vector>

#include "grammars/common/CommonLookAhead.h"
#include "grammars/oracle/Landmarks.h"

namespace oracle {

/** What the rules of Oracle.g ask about the next words, beside the common questions. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    // ---- statements

    /** BEGIN opens a block here, whatever follows: `BEGIN := 1` lacks its variable. */
    void beginStatement() override;

    /** Skips the rest of a statement without a rule. One that holds others ends at a semicolon or CREATE OR REPLACE. */
    void skipOtherStatement();

    // ---- definitions

    /** At CREATE: the keyword of what it makes, whatever options stand before that; KEY_BODY for a type's body. */
    TokenType created() const;

    /** After CREATE: skips the options. */
    void skipToCreated();

    /** After PACKAGE or TYPE: skips BODY, unless that is the name. */
    void skipBody();

    // ---- units: programs, packages, types, triggers and labelled blocks, which END and their name close

    /** Says that a unit is open while it lives; `kind` is its keyword, KEY_BODY for a type's body, or LABEL. */
    ScopedValue<size_t> openUnit(TokenType kind);

    /** Takes note of the name of the unit, which stands after its keyword `kind`. */
    void nameUnit(pANTLR3_COMMON_TOKEN kind);

    /** True at an END of the unit that no block took. A program's has its name: a bare one is that of the package. */
    bool atUnitEnd() const;

    bool endsBranch(const Word &word) const override;
    bool atBlockEnd() const override;

    // ---- stored programs and blocks

    /** True at PROCEDURE or FUNCTION, with CREATE before it or without. */
    bool atProgram() const;

    /** Says that the name and the parameters of a program are read while it lives. */
    ScopedValue<bool> enterSignature() { return {inSignature, true}; }

    bool atParameter() const { return atName() && !endsParameters(next()); }

    /** Skips the type that a function returns, up to its options. That of a type's member takes them along. */
    void skipReturnType() override;

    /** Skips the options of a unit, up to IS or AS. A program in another language is skipped to its end. */
    void skipHeader();

    /** BEGIN always opens a block: no transaction begins with it. */
    bool beginsBlock(const Word &word) const override;

    /** True at OPEN c FOR. */
    bool atOpenFor() const;

    // ---- declarations

    /** A program's body may be an IF or a loop, which then ends the declarations; so does a timing point. */
    bool atDeclaration() const override;
    void beginDeclaration() override;

    bool endsDeclaration(const Word &word) const override;

    /** In a package or a type's body: true at a statement that has strayed between its programs. */
    bool atStrayStatement();

    /** In the list of a type: skips up to the next comma, or to the PROCEDURE or FUNCTION of the next member. */
    void skipToMember();

    /** Lets the first word of a declaration be the keyword that it spells, unless it is the name: `type NUMBER`. */
    void expectDeclaration();

    /** At the head of a parameter or declaration: lets a word that only SQL reserves be its name: `rows NUMBER`. */
    void expectName();

    /** True at the name of a variable. The body of a type has none. */
    bool atVariable() const { return next().is(IDENT) && unitKind() != KEY_BODY; }

    // ---- triggers

    /** Skips events, table and options, up to REFERENCING or to the body. */
    void skipTriggerHeader();

    /** True at the OLD, NEW or PARENT of REFERENCING. */
    bool atReference() const { return isOneOf(next().text(), {"OLD", "NEW", "PARENT"}); }

    // ---- changes of data

    /** Skips up to the next INTO, VALUES or WHEN of an INSERT, or to its query or its RETURNING. */
    void skipToInsertPart();

    /** Before the target of UPDATE or DELETE: skips the ONLY of `ONLY v`. */
    void skipOnly();

    // ---- tables

    /** True at an element of FROM that the model knows nothing of: f(a), TABLE (f(a)), LATERAL, what APPLY joins. */
    bool atUnknownTable() const;

    bool atTableClause() const { return next().isIn(TableClauses) || (next().is(LPAREN) && next(2).is(PLUS)); }

    /** Skips up to the next parenthesis and over what it holds. While it is open, its commas begin no table. */
    void skipArguments();

    /** After AS OF or VERSIONS: skips the point in time, up to the alias of the table. */
    void skipFlashback();

private:
    struct Unit {
        TokenType kind;
        std::string_view name;
        uint32_t blocksAround;
    };

    /** The innermost unit that the name after `end` closes, or null. */
    const Unit *unitClosedBy(const Word &end) const;

    TokenType unitKind() const { return unitCount > 0 ? units[unitCount - 1].kind : 0; }
    static bool holdsPrograms(const Unit &unit) { return unit.kind == KEY_PACKAGE || unit.kind == KEY_BODY; }
    bool endsParameters(const Word &word) const;
    bool isStrayEnd(const Word &end) const;
    bool beginsControl(const Word &word) const;
    bool atReservedName() const;
    bool atDeleteStatement() const;

    /** The first `unitCount` are open, the outermost first. */
    std::vector<Unit> units;
    size_t unitCount = 0;

    bool inSignature = false;

    /** Where `atStrayStatement` has looked up to. */
    const Word *lookedAt = nullptr;
};

} // namespace oracle
