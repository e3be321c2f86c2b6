#include "frame/queries/WithQueries.h"

/** The queries of WITH clauses are what the chain of a UNION has in place of FROM elements. */
static const SelectStmt *chainAround(const CodeObj &object) {
    for (const CodeObj *around = object.parent; around != nullptr; around = around->parent) {
        auto select = as<SelectStmt>(around);
        if (select != nullptr && select->collected)
            return select;
    }
    return nullptr;
}

const SelectStmt *findWithQuery(const CodeObj &table, int connType) {
    Identifier name = normalizeIdentifier(table.nameText(), connType, false);
    for (auto chain = chainAround(table); chain != nullptr && table.parts.empty(); chain = chainAround(*chain)) {
        for (const CodeObj *query : chain->tables) {
            if (identifierEquals(name, normalizeIdentifier(query->aliasText(), connType, true), connType))
                return as<SelectStmt>(query);
        }
    }
    return nullptr;
}

void addWithQueries(const SelectStmt &select, int connType, Names &names) {
    for (auto chain = chainAround(select); chain != nullptr; chain = chainAround(*chain)) {
        for (const CodeObj *query : chain->tables) {
            if (Identifier name = normalizeIdentifier(query->aliasText(), connType, true))
                names.add({"", *name, *name, PossibleIdent::Alias, PossibleIdent::FromClause});
        }
    }
}
