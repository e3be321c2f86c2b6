#pragma once

#include "grammars/common/WordSets.h"
#include "grammars/support/Word.h"

/** What a hidden keyword looks like to the words around it. */
enum class HiddenAs : TokenType {
    ReservedWord = RESERVED, ///< an operand or a clause may begin or end with it, but it is no name: `LEFT(a, 3)`
    Operator = OPERATOR      ///< it stands between two operands: `a AT TIME ZONE b`
};

/** Hides a keyword from all rules and predicates where it does not have its usual meaning: the GROUP of WITHIN GROUP.
 */
inline void hideKeyword(Word &word, HiddenAs as = HiddenAs::ReservedWord) {
    word.setTypeAndForgetKeyword(static_cast<TokenType>(as));
}

/** Makes the word a name, whatever keyword it spells: the `order` of `t.order`. */
inline void treatAsName(Word &word) {
    word.setTypeAndForgetKeyword(IDENT);
}

/** What a word of a dialect tells about the one beside it. Landmarks and look-ahead both ask this. */
class Neighbours {
public:
    explicit Neighbours(const WordSets &sets);
    virtual ~Neighbours() = default;

    /** True when an operand may end with the word: `)`, `a`, `NULL`, but not `LIKE`. */
    bool endsOperand(const Word &word) const { return word.isIn(operandEnds); }

    /** True when a clause or a statement may end with it, as also with DESC and with the INT of a declaration. */
    bool isComplete(const Word &word) const;

    /** True when an operand begins with the word, and no clause or join can: `a`, `1`, `(`, NOT. */
    bool beginsOperand(const Word &word) const;

    /** True when the word needs an operand before it: `=`, IS, THEN. */
    bool followsOperand(const Word &word) const;

    /**
     * True at the first word of a query: SELECT, the VALUES of `(VALUES (1) UNION`, or the WITH of `WITH c AS`, but not
     * that of WITH ROLLUP.
     */
    bool beginsQuery(const Word &word) const;

    /** The same, or at a parenthesis before one. */
    bool leadsToQuery(const Word &word) const { return word.has(LeadsToQuery) || beginsQuery(word); }

    /** The last part of the name that `first` begins: the t of s.t. */
    template <class AnyWord>
    static AnyWord &lastPart(AnyWord &first) {
        AnyWord *word = &first;
        while (word->is(IDENT) && word->next().is(PERIOD))
            word = &word->next(2);
        return *word;
    }

    /** True at a name with a colon after it: `top:`. */
    static bool isLabel(const Word &word) { return word.is(IDENT) && word.next().is(COLON); }

    /** The word after the label that begins at `word`; `word` itself when it is no label. */
    template <class AnyWord>
    static AnyWord &afterLabel(AnyWord &word) {
        return isLabel(word) ? word.next(2) : word;
    }

    /** True for a name that a label, an assignment or a qualified name begins with, whatever it spells. */
    static bool isTarget(const Word &word) {
        return word.is(IDENT) && word.next().isIn({COLON, ASSIGN, EQUAL, PERIOD});
    }

    /** True for BEGIN, but not where it is a name, nor for `BEGIN;`, BEGIN WORK and BEGIN TRANSACTION. */
    virtual bool mayBeginBlock(const Word &word) const;

    /** True at the PROCEDURE or FUNCTION of a type's member. */
    bool namesMember(const Word &word) const {
        return word.spellsOneOf({KEY_PROCEDURE, KEY_FUNCTION}) && word.previous().spellsOneOf(sets.memberWords);
    }

    /** True at a qualified name with an alias: `s.t x`, `t AS x`. No argument of a call looks like that. */
    bool readsAsAliasedTable(const Word &first) const;

    /** The same, or at a name before a join or a clause: `t WHERE`. */
    bool readsAsTable(const Word &first) const;

    /** True at a name with a type after it on the same line: `b INT`, `OUT b INT`. */
    bool readsAsDeclaration(const Word &first) const;

    // ---- the meanings of FROM

    /** True at the FROM of IS DISTINCT FROM, NTH_VALUE(a, 2) FROM LAST and FOR SYSTEM_TIME FROM. */
    static bool isOperatorFrom(const Word &word);

    /** True at the parenthesis of a function that has FROM between its arguments: EXTRACT(, SUBSTRING(, TRIM(. */
    static bool takesFrom(const Word &open);

    /** For a FROM in such a call: true for `EXTRACT(year FROM a`, `TRIM('x' FROM a` and `SUBSTRING(a FROM 2`. */
    bool readsAsArgument(const Word &from) const;

    /** True when the same SELECT has another FROM further on, at a place where its FROM clause can begin. */
    bool hasLaterFrom(const Word &from) const;

    const WordSets &sets;

    /** Where the next query of a chain begins. */
    const TokenSet queryEnd;

    /** Where the next clause begins, or the next query. */
    const TokenSet clauseStart;

    /** Where a select item ends. */
    const TokenSet itemEnd;

    /** Where a table ends with all that belongs to it. */
    const TokenSet tableEnd;

private:
    const TokenSet operandEnds;
};
