#pragma once

#include <string>
#include <unordered_map>

#include "frame/queries/FromClause.h"

/** What one question has learnt about the tables of the model, so that it reads no FROM or WITH clause twice. */
class TableIndex {
public:
    explicit TableIndex(ConnType connType) : connType(connType) {}

    /** The elements of `select`; they stay with this object. */
    const std::vector<FromElement> &elements(const SelectStmt &select) { return entryOf(select).elements; }

    /** The query that a WITH clause at or around `select` defines under the name of `table`; null when none does. */
    const SelectStmt *findWithQuery(const SelectStmt &select, const FromElement &table);

private:
    struct Entry {
        std::vector<FromElement> elements;
        std::unordered_map<std::string, const SelectStmt *> withQueries;

        /** The nearest entry further out that has queries of WITH, once it has been looked for. */
        const Entry *outer = nullptr;
        bool knowsOuter = false;
    };

    Entry &entryOf(const SelectStmt &select);

    /** Finds `outer` for `select` and for all selects around it. */
    void linkOutwards(const SelectStmt &select);

    const ConnType connType;
    std::unordered_map<const SelectStmt *, Entry> entries;
};
