#pragma once

#include <string>
#include <unordered_map>

#include "frame/queries/FromClause.h"

/** Caches the FROM elements and CTEs of each query during one completion request, so that no clause is read twice. */
class TableIndex {
public:
    explicit TableIndex(ConnType connType) : connType(connType) {}

    /** Returns the FROM elements and CTEs of `select`. The index owns the list. */
    const std::vector<FromElement> &elements(const SelectStmt &select) { return entryOf(select).elements; }

    /** Returns the CTE that `table` refers to, defined in `select` or in an enclosing query; null if there is none. */
    const SelectStmt *findCte(const SelectStmt &select, const FromElement &table);

private:
    struct Entry {
        std::vector<FromElement> elements;
        std::unordered_map<std::string, const SelectStmt *> ctes;

        /** The entry of the nearest enclosing query that has CTEs. Valid only if `isLinked` is set. */
        const Entry *outer = nullptr;
        bool isLinked = false;
    };

    Entry &entryOf(const SelectStmt &select);

    /** Sets `outer` in the entries of `select` and of all queries that enclose it. */
    void linkOutwards(const SelectStmt &select);

    const ConnType connType;
    std::unordered_map<const SelectStmt *, Entry> entries;
};
