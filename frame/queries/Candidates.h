#pragma once

#include <set>
#include <unordered_set>
#include <variant>

#include "frame/model/TableInfo.h"
#include "frame/queries/Names.h"
#include "frame/queries/TableIndex.h"

/** Describes a search among the elements of a FROM clause. */
struct Lookup {
    /** The name to find. If missing or empty, every element matches; "*" matches all tables, without their aliases. */
    Identifier word;

    /** A table is expected at the caret. Tables then also match by schema, and by name even if they have an alias. */
    bool isTablePosition = false;

    /** The element to leave out: the derived table that contains the caret cannot refer to itself. */
    const CodeObj *hidden = nullptr;

    /** The search expands a star in a select list, and is not for the word at the caret. */
    bool forStar = false;

    /** A lookup for a caret in an expression. `hidden` may be null. */
    static Lookup inExpression(Identifier word, const CodeObj *hidden) {
        return {std::move(word), /*isTablePosition=*/false, hidden};
    }

    /** A lookup for a caret where a table is expected. */
    static Lookup atTablePosition(Identifier word) { return {std::move(word), /*isTablePosition=*/true}; }

    bool wantsAll() const { return !word || word->empty(); }
    bool wantsTables() const { return word == "*"; }
};

/**
 * Collects the tables and columns for one completion request. A star expands to tables, whose columns may include
 * further stars, to any depth. The class therefore uses a work list, `steps`, instead of recursion.
 */
class Candidates {
public:
    Candidates(ConnType connType, bool afterPeriod, Names &names)
        : connType(connType), afterPeriod(afterPeriod), names(names), index(connType) {}

    /** Adds the names that the FROM elements of `select` offer for `lookup`. Returns the number of matches. */
    int tablesCandidates(const SelectStmt &select, const Lookup &lookup);

    /** Adds the columns of the result of `select`. */
    void outputColumnCandidates(const SelectStmt &select);

    /** Adds the columns in the select list of `select`. */
    void itemCandidates(const SelectStmt &select);

    /** Adds the column aliases of `select`: `a` and `b` in `(SELECT ...) t (a, b)`. */
    void columnListCandidates(const SelectStmt &select);

    /** Adds the columns of a derived table, or of a table with a column list. Adds nothing for other tables or null. */
    void sourceColumnCandidates(const CodeObj *source);

    /** True if at least one FROM element of `select` is a table rather than a subquery or CTE. */
    bool hasTable(const SelectStmt &select);

    /** From now on, adds the columns of each query at most once. Use it when duplicates will be removed anyway. */
    void readQueriesOnce() { readsQueriesOnce = true; }

private:
    /** A finished name, or a column that has yet to be expanded. */
    using Step = std::variant<Name, const CodeObj *>;

    // These functions append to `steps`. Those that return a number return the number of matches.
    int planTables(const SelectStmt &select, const Lookup &lookup);
    int fromElementCandidates(const SelectStmt &select, const FromElement &element, const Lookup &lookup);
    int tableCandidates(const SelectStmt &select, const FromElement &element, const Lookup &lookup);
    int derivedTableCandidates(const FromElement &element, const Lookup &lookup);
    void planTable(const SelectStmt &select, const FromElement &element, const Lookup &lookup, bool byAlias);
    void planColumns(const CodeObj *source);
    void columnCandidates(const CodeObj &column);
    void starCandidates(const CodeObj &star);

    /** Processes `steps` in order. The steps that a column expands to are processed before the steps after it. */
    void runSteps();

    bool equals(const Identifier &a, const Identifier &b) const { return identifierEquals(a, b, connType); }

    const ConnType connType;
    const bool afterPeriod;
    Names &names;
    TableIndex index;
    std::vector<Step> steps;

    /** These sets record what has been expanded already, so that the size of an answer stays linear in the text. */
    std::set<std::pair<const SelectStmt *, std::string>> expandedStars;
    std::unordered_set<const CodeObj *> joinSidesOfferedForStars;
    std::unordered_set<const CodeObj *> readQueries;
    bool readsQueriesOnce = false;
};
