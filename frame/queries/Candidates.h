#pragma once

#include <set>
#include <unordered_set>
#include <variant>

#include "frame/model/TableInfo.h"
#include "frame/queries/Names.h"
#include "frame/queries/TableIndex.h"

/** What the elements of a FROM clause are asked for. */
struct Lookup {
    /** None or empty: all of them. A star: all tables, without their aliases. */
    Identifier word;

    /** A table may stand at the caret: one is also found by its schema, or by the name that its alias hides. */
    bool strict = false;

    /** The derived table that holds the caret, which does not see itself. */
    const CodeObj *hidden = nullptr;

    /** Not the caret asks, but a star in a select list. */
    bool forStar = false;

    bool wantsAll() const { return !word || word->empty(); }
    bool wantsTables() const { return word == "*"; }
};

/**
 * Collects what tables and columns offer to one question. A star leads to tables and these to columns again, as deep as
 * the text likes; so nothing here calls itself, but what is still to be read waits in a list.
 */
class Candidates {
public:
    Candidates(ConnType connType, bool afterPeriod, Names &names)
        : connType(connType), afterPeriod(afterPeriod), names(names), index(connType) {}

    /** Adds what the elements of `select` offer, and counts what the word has found. */
    int tablesCandidates(const SelectStmt &select, const Lookup &lookup);

    /** Adds the columns that `select` offers to the outside. */
    void outputColumnCandidates(const SelectStmt &select);

    /** Adds the columns that the select list of `select` names. */
    void itemCandidates(const SelectStmt &select);

    /** Adds the names that were given to the columns of `select` from outside. */
    void columnListCandidates(const SelectStmt &select);

    /** Adds the columns of a derived table, or those that a table lists; null and other tables have none. */
    void sourceColumnCandidates(const CodeObj *source);

    /** True when `select` has an element that is no query. */
    bool hasTable(const SelectStmt &select);

    /** From now on the columns of a query are added once at most: for an answer whose equal names are merged. */
    void readQueriesOnce() { readsQueriesOnce = true; }

private:
    /** A name, or a column that is still to be read. */
    using Step = std::variant<Name, const CodeObj *>;

    // These append to `steps`.
    int planTables(const SelectStmt &select, const Lookup &lookup);
    int fromElementCandidates(const SelectStmt &select, const FromElement &element, const Lookup &lookup);
    int tableCandidates(const SelectStmt &select, const FromElement &element, const Lookup &lookup);
    int derivedTableCandidates(const FromElement &element, const Lookup &lookup);
    void planTable(const SelectStmt &select, const FromElement &element, const Lookup &lookup, bool byAlias);
    void planColumns(const CodeObj *source);
    void columnCandidates(const CodeObj &column);
    void starCandidates(const CodeObj &star);

    /** Reads the steps in their order, and those that they lead to in their place. */
    void takeSteps();

    bool equals(const Identifier &a, const Identifier &b) const { return identifierEquals(a, b, connType); }

    const ConnType connType;
    const bool afterPeriod;
    Names &names;
    TableIndex index;
    std::vector<Step> steps;

    /** What is not read a second time, so that an answer grows no faster than the text. */
    std::set<std::pair<const SelectStmt *, std::string>> expandedStars;
    std::unordered_set<const CodeObj *> offeredBesideStars;
    std::unordered_set<const CodeObj *> readQueries;
    bool readsQueriesOnce = false;
};
