#include "frame/queries/TableIndex.h"

TableIndex::Entry &TableIndex::entryOf(const SelectStmt &select) {
    auto [place, isNew] = entries.try_emplace(&select);
    Entry &entry = place->second;
    if (!isNew)
        return entry;
    entry.elements = elementsOf(select, connType);
    for (const FromElement &element : entry.elements) {
        if (element.isWithQuery && element.alias)
            entry.withQueries.emplace(identifierKey(*element.alias, connType), as<SelectStmt>(element.object));
    }
    return entry;
}

void TableIndex::linkOutwards(const SelectStmt &select) {
    std::vector<Entry *> path;
    for (const CodeScope *scope = &select; scope != nullptr; scope = scope->enclosingScope()) {
        auto around = as<SelectStmt>(scope);
        if (around == nullptr)
            continue;
        path.push_back(&entryOf(*around));
        if (path.back()->knowsOuter)
            break;
    }
    path.back()->knowsOuter = true;
    for (size_t i = path.size() - 1; i > 0; --i) {
        path[i - 1]->outer = path[i]->withQueries.empty() ? path[i]->outer : path[i];
        path[i - 1]->knowsOuter = true;
    }
}

/** A query can read itself only after a UNION. In `WITH t AS (SELECT * FROM t)` the second t is another one. */
static bool isInFirstMember(const CodeObj &table, const SelectStmt &query) {
    const CodeScope *first = query.collected && !query.items.empty() ? as<CodeScope>(query.items.front()) : &query;
    return first != nullptr && Anchor{table.nameText()}.isIn(first->start, first->end);
}

const SelectStmt *TableIndex::findWithQuery(const SelectStmt &select, const FromElement &table) {
    if (!table.name || table.qualifier)
        return nullptr;
    linkOutwards(select);
    const std::string key = identifierKey(*table.name, connType);
    for (const Entry *entry = &entryOf(select); entry != nullptr; entry = entry->outer) {
        auto found = entry->withQueries.find(key);
        if (found != entry->withQueries.end() && !isInFirstMember(*table.object, *found->second))
            return found->second;
    }
    return nullptr;
}
