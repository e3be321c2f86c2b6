#include "frame/queries/TableIndex.h"

TableIndex::Entry &TableIndex::entryOf(const SelectStmt &select) {
    auto [slot, isNew] = entries.try_emplace(&select);
    Entry &entry = slot->second;
    if (!isNew)
        return entry;
    entry.elements = elementsOf(select, connType);
    for (const FromElement &element : entry.elements) {
        if (element.isCte && element.alias)
            entry.ctes.emplace(identifierKey(*element.alias, connType), as<SelectStmt>(element.object));
    }
    return entry;
}

void TableIndex::linkOutwards(const SelectStmt &select) {
    std::vector<Entry *> path;
    for (const CodeScope *scope = &select; scope != nullptr; scope = scope->enclosingScope()) {
        auto enclosing = as<SelectStmt>(scope);
        if (enclosing == nullptr)
            continue;
        path.push_back(&entryOf(*enclosing));
        if (path.back()->isLinked)
            break;
    }
    path.back()->isLinked = true;
    for (size_t i = path.size() - 1; i > 0; --i) {
        path[i - 1]->outer = path[i]->ctes.empty() ? path[i]->outer : path[i];
        path[i - 1]->isLinked = true;
    }
}

/**
 * True if `table` is in the first query block of the CTE `query`. A CTE can refer to itself only after a UNION, so in
 * `WITH t AS (SELECT * FROM t)` the second `t` is a different table.
 */
static bool isInFirstMember(const CodeObj &table, const SelectStmt &query) {
    const CodeScope *first = query.collected && !query.items.empty() ? as<CodeScope>(query.items.front()) : &query;
    return first != nullptr && Anchor{table.nameText()}.isIn(first->start, first->end);
}

const SelectStmt *TableIndex::findCte(const SelectStmt &select, const FromElement &table) {
    if (!table.name || table.qualifier)
        return nullptr;
    linkOutwards(select);
    const std::string key = identifierKey(*table.name, connType);
    for (const Entry *entry = &entryOf(select); entry != nullptr; entry = entry->outer) {
        auto found = entry->ctes.find(key);
        if (found != entry->ctes.end() && !isInFirstMember(*table.object, *found->second))
            return found->second;
    }
    return nullptr;
}
