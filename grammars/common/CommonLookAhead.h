#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/support/ScopedValue.h"
#include "grammars/support/Roots.h"

class ZerudParser;

/**
 * What the rules ask about the next words, and how they skip those that no rule takes. Rules call it AHEAD. It lives
 * as long as the parser's top rule, and holds all the state that the rules have.
 *
 * A dialect derives its `LookAhead` from this for its own questions. `atX()` is about the next word, `endsX(word)`
 * about any. Every skip takes a pair of parentheses as a whole, and stops at the end of the statement and at a
 * parenthesis that was opened before.
 */
class CommonLookAhead : public Neighbours {
public:
    /** Finds the landmarks, and makes itself known to the rules. */
    CommonLookAhead(pANTLR3_PARSER parser, const WordSets &sets, CommonLandmarks &&landmarks);
    virtual ~CommonLookAhead() = default;

    /** The word that the parser reads next, or with 2 the one after it; and the one that it has read last. */
    Word &next(int place = 1) const { return words.next().next(place - 1); }
    Word &last() const { return words.last(); }

    /** True when the next word spells the keyword, whether it is reserved or not. */
    bool at(TokenType keyword) const { return next().spells(keyword); }

    /** Lets the next word be the keyword that it spells, if that is one of these: here its place says so. */
    void expect(const TokenSet &keywords);

    int32_t version() const;

    // ---- where things end

    /** True at a semicolon, at the next statement, at the END of a block around, and at the `)` of a pair around. */
    bool endsStatement(const Word &word) const {
        return word.has(EndsStatement | BeginsStatement) || word.closesPair() ||
               (word.has(EndsBranch) && endsBranch(word));
    }

    /** True where every part of a statement ends: there, and at a word that `EndsQuery`. */
    bool endsPart(const Word &word) const { return word.has(EndsQuery) || endsStatement(word); }

    bool endsItem(const Word &word) const { return word.isIn(itemEnd) || endsPart(word); }

    /** True after the last statement of a block around or of one of its branches, and at the end of a batch. */
    virtual bool endsBranch(const Word &word) const;

    // ---- skipping

    /** Skips the next word, or the pair of parentheses that it opens. */
    void skipWord() { words.goTo(next().after()); }

    /** Skips all words that spell one of the keywords. */
    void skipAll(const TokenSet &keywords);

    /** Skips up to a word of one of the types, or to the end of the part. */
    void skipTo(const TokenSet &types);

    /** Skips up to a word that spells one of the keywords, and lets it be that; or to the end of the statement. */
    void skipToKeyword(const TokenSet &keywords);

    /** Skips up to a word that `isGoal` is true for, or to the end of the statement. */
    template <class Test>
    void skipUntil(Test isGoal) {
        while (!endsStatement(next()) && !isGoal(next()))
            skipWord();
    }

    /**
     * Skips the rest of an element of a list, up to its comma or to a word that `endsList`. After an unclosed
     * parenthesis the commas are those of a call, `IFNULL(a, b`, unless the word after one `beginsElement`.
     */
    template <class End, class Start>
    void skipElement(End endsList, Start beginsElement, bool isInOpenCall = false) {
        skipUntil([&](const Word &word) {
            isInOpenCall = isInOpenCall || (word.is(LPAREN) && !word.opensPair());
            return word.is(COMMA) ? !isInOpenCall || beginsElement(word.next()) : endsList(word);
        });
    }

    /** The same in a list of parameters or variables. */
    template <class End>
    void skipDeclared(End endsList) {
        skipElement(endsList, [this](const Word &word) { return readsAsDeclaration(word); });
    }

    /** The same in a FROM clause: skips to the end of a table, or to a word of one of the types. */
    void skipRestOfTable(const TokenSet &goals = {}, bool isInOpenCall = false);

    void skipToClause() { skipTo(clauseStart); }
    void skipToQuery();

    /** Skips past the partner of the parenthesis `open`. Does nothing when `open` is missing or not closed. */
    void closeParentheses(pANTLR3_COMMON_TOKEN open);

    /** Skips the rest of a statement in which no query is due any more: a SELECT begins the next one. */
    void skipRest();

    /** Skips the rest of a statement that has no rule, with its queries. Its first word has been read. */
    void skipUnknownStatement();

    /** Skips the rest of a statement that holds others, over their first words too. */
    void skipWholeStatement();

    // ---- queries and tables

    /** True at SELECT or WITH, or at a parenthesis that holds a query. One that begins a statement is not due. */
    bool atQuery() const {
        return (next().has(OpensQuery) || beginsQuery(next())) && (!next().has(BeginsStatement) || last().is(LPAREN));
    }

    bool atClause() const { return next().isIn(sets.clauses) && !endsPart(next()) && !atOuterFrom(); }
    bool atJoin() const { return next().isIn(sets.joinWords) && !endsPart(next()); }
    bool atName() const { return next().is(IDENT) && !endsPart(next()); }
    bool atAliasName() const { return next().isIn(sets.aliases) && !endsPart(next()); }

    /** True when the item is a column, and nothing else but an alias: a, t.*, s.t.a AS x. In `a b c`, c is a mistake.
     */
    bool atColumn() const;

    /** True when the item is a column with subscripts that are numbers, and nothing else but an alias: t.a[1][2:3] x */
    bool atColumnWithSubscripts() const;

    /** True when the item is a query in parentheses, and nothing else but an alias. */
    bool atSubquery() const;

    /** True at the name of a function: f(, s.f(. */
    bool atCall() const { return lastPart(next()).is(IDENT) && lastPart(next()).next().is(LPAREN); }

    /** True at the names that are given to columns: a parenthesis that holds no query. */
    bool atColumnList() const { return next().is(LPAREN) && !next().has(LeadsToQuery); }

    /** Which of the enclosing queries have their FROM clause already. */
    struct FromState {
        bool isRead = false;
        bool isExpectedOutside = false; ///< this is an unclosed subquery, and a query around it has no FROM yet
    };

    /** Starts the `FromState` of a query, or of the clauses of a statement, for the lifetime of the result. */
    ScopedValue<FromState> enterQuery();
    ScopedValue<FromState> enterClauses() { return {from, {false, from.isExpectedOutside}}; }

    void noteFrom() { from.isRead = true; }
    bool hasFrom() const { return from.isRead; }

    /** After a query in parentheses: skips the clauses that follow it, `(SELECT a FROM t) ORDER BY 1`. */
    void skipRestOfQuery();

    /** In a query of WITH: skips what stands before its parenthesis, `AS NOT MATERIALIZED`. */
    void skipToWithQuery();

    /** After one: skips up to the next one, or to the statement that they stand before. */
    void skipAfterWithQuery();

    /** Flags the next token as the first one of a table, which completion tells from a function's argument. */
    void beginTable();

    /** Like `closeParentheses`, but unclosed ones end with the table that they belong to. */
    void closeArguments(pANTLR3_COMMON_TOKEN open);

    /** Counts the elements of a list of tables for themselves while it lives: those of a query inside do not count. */
    ScopedValue<uint64_t> countTables();

    /** Counts one more, and skips the rest of a list that is longer than the owner allows. */
    void countFromElement();

    // ---- changes of data

    /** Skips the head of an INSERT, up to the query or to the VALUES that give its rows. */
    void skipToRows();

    /** Skips the rest of a change, such as further rows and ON CONFLICT, up to its RETURNING or to its end. */
    void skipToReturning();

    // ---- expressions

    /** Where an expression stands, which tells the words that end it. */
    enum class Place {
        Clause,     ///< a condition, a value, an entry of ORDER BY
        Item,       ///< a select item, which an alias may follow
        ClosedList, ///< in parentheses: only a comma and the closing one end it
        OpenList,   ///< after a parenthesis whose closing one is not typed: the next clause ends it too
        OpenItem    ///< the same in a select item, where AS also ends it: `COUNT(* AS n`
    };

    /** Says where the expressions stand while it lives. */
    ScopedValue<Place> enter(Place where) { return {place, where}; }
    ScopedValue<Place> enterParentheses();
    ScopedValue<Place> enterCase() { return enter(place == Place::Item ? Place::Clause : place); }

    /** True after an expression. A word that does not end it belongs to it, whatever it is: a mistake ends nothing. */
    bool atExpressionEnd() const;

    /** Skips names, literals and operators, up to the next parenthesis or CASE of the expression, or to its end. */
    void skipOperands();

    // ---- statements and blocks

    /** Before a statement: its first word, or the one after its label, is a keyword if a statement begins with it. */
    virtual void beginStatement();

    /** After a statement that began at `first`: makes sure that the parser gets on, whatever the rules did. */
    void endStatement(pANTLR3_COMMON_TOKEN first);

    /** True for a BEGIN that opens a block. */
    virtual bool beginsBlock(const Word &word) const { return mayBeginBlock(word); }

    /** True for that, and for the first word of an IF, a CASE or a loop. */
    bool beginsAnyBlock(const Word &word) const { return word.isIn(sets.blockWords) || beginsBlock(word); }

    bool inBlock() const { return !blocks.open.isEmpty(); }

    /** The blocks around, by their first words; KEY_LOOP stands for all `loops`. */
    struct Blocks {
        TokenSet open;
        TokenType innermost = 0;
        uint32_t depth = 0;
    };

    /** Says that a block is open while it lives. */
    ScopedValue<Blocks> openBlock(TokenType firstWord);

    /** True at the END of the innermost block. */
    virtual bool atBlockEnd() const;

    /** After END: skips the word of the block and its label. */
    virtual void skipEndLabel();

    /** Where the END of the innermost block is due: notes whether the text ends before it. */
    void awaitEnd() { endsInBlock = next().isEndOfText(); }

    /** Where the span of the block ends that has just been read: one without its END reaches to the end of the text. */
    SpanEnd blockSpanEnd() const { return endsInBlock ? SpanEnd::Open : SpanEnd::LastWord; }

    /** In the head of a loop: finds its DO or LOOP, which then ends the condition or the query before it. */
    void findLoopBody();

    /** After the condition of a block: skips clauses before the word that is due, as in `EXECUTE q USING a LOOP`. */
    void skipRestOfHead(const TokenSet &due);

    /** After the IN of a FOR loop: true when it runs over a query, and not over `(SELECT 1)..10` or `(SELECT 1) TO
     * 10`. */
    bool atLoopQuery() const;

    /** After BEGIN: skips ATOMIC or NOT ATOMIC. */
    void skipAtomic();

    // ---- declarations

    /** At CREATE: the keyword after the words that spell one of the `options`; 0 anywhere else. */
    TokenType createdAfter(const TokenSet &options) const;

    /** At CREATE VIEW: true when it is typed at least as far as its AS or its query. */
    bool reachesDefinition() const;

    /** Before the name of what is created: skips IF NOT EXISTS, as far as it is typed. */
    void skipIfNotExists();

    /** Before the name of a parameter: skips the words that tell its direction, but not a name that spells one. */
    void skipMode(const TokenSet &modes);

    /** True while the declarations before BEGIN go on. A query or a change ends them too. */
    virtual bool atDeclaration() const;

    /** Before a declaration: its first word ends nothing, and a further DECLARE is skipped. */
    virtual void beginDeclaration();

    /** After the last one: BEGIN is due. */
    void endDeclarations();

    /** Skips the rest of a declaration, up to its semicolon or to the BEGIN after it. */
    void skipDeclaration();

    /** True when `name` is declared as a cursor, with options or without: c NO SCROLL CURSOR. */
    bool namesCursor(const Word &name) const;

    /** The same after the name. */
    bool atCursor() const { return namesCursor(last()); }

    /** Skips the type of a variable or parameter with its default value. A cursor has none. */
    virtual void skipType();

    /** Skips the type that a function returns. */
    virtual void skipReturnType() { skipType(); }

protected:
    /** The first word of the block that `end` closes: KEY_IF for END IF, KEY_BEGIN for an END alone. */
    TokenType blockClosedBy(const Word &end) const;

    /** True at a SELECT that begins the next statement where none is due. */
    bool beginsNextQuery(const Word &word) const;

    /** True at a word that no type goes on with, although the semicolon before it is missing. */
    virtual bool endsDeclaration(const Word &word) const;

    ZerudParser &owner;
    WordStream words;
    Blocks blocks;

private:
    bool atAlias() const;

    /** True at a second FROM that ends an unclosed subquery: `SELECT (SELECT a FROM t WHERE b = c. FROM carts c`. */
    bool atOuterFrom() const { return from.isRead && from.isExpectedOutside && next().is(KEY_FROM); }

    TokenType kindOfBlock(TokenType firstWord) const { return sets.loops.has(firstWord) ? KEY_LOOP : firstWord; }

    Place place = Place::Clause;
    FromState from;
    bool endsInBlock = false;
};
