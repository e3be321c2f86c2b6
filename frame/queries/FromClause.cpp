#include "frame/queries/FromClause.h"

#include "frame/model/JoinInfo.h"
#include "frame/model/TableInfo.h"

/** Calls `visit(object, isJoined)` for each join and FROM element of `select`. Elements are visited in text order. */
template <class Visit>
static void visitTables(const SelectStmt &select, Visit visit) {
    std::vector<const CodeObj *> pending;
    for (const CodeObj *outermost : select.tables) {
        pending.push_back(outermost);
        while (!pending.empty()) {
            const CodeObj *object = pending.back();
            pending.pop_back();
            if (auto join = as<JoinInfo>(object))
                pending.insert(pending.end(), {join->right, join->left});
            if (object != nullptr)
                visit(*object, object != outermost);
        }
    }
}

/** True for a table that has nothing to refer to: `FROM ""`, `FROM s.""`, `FROM OPENXML(a, b)`. */
static bool isUnnamed(const FromElement &element) {
    auto table = as<TableInfo>(element.object);
    return table != nullptr && !element.name && !element.alias && table->columns.empty();
}

/**
 * True if `object`, one of the tables of `select`, is a CTE. A collected select has no other tables. A DML statement
 * lists its CTEs together with its other tables; there, a CTE is the only query whose name comes before it.
 */
static bool isCte(const CodeObj &object, const SelectStmt &select) {
    auto query = as<SelectStmt>(&object);
    const char *name = object.aliasText().data();
    if (query == nullptr)
        return false;
    const bool isNamedInFront = name != nullptr && name <= query->start;
    return select.collected || isNamedInFront;
}

std::vector<FromElement> elementsOf(const SelectStmt &select, ConnType connType) {
    std::vector<FromElement> elements;
    visitTables(select, [&](const CodeObj &object, bool isJoined) {
        if (as<JoinInfo>(&object) != nullptr)
            return;
        elements.push_back({&object, normalizeIdentifier(object.lastPartText(), connType, QuoteRules::Name),
                            normalizeIdentifier(object.nameText(), connType, QuoteRules::Name),
                            normalizeIdentifier(object.aliasText(), connType, QuoteRules::Alias), isJoined,
                            isCte(object, select)});
        if (isUnnamed(elements.back()))
            elements.pop_back();
    });
    return elements;
}

bool joinHoldsCaret(const SelectStmt &select, const Anchor &anchor) {
    bool found = false;
    visitTables(select, [&](const CodeObj &object, bool) {
        auto join = as<JoinInfo>(&object);
        found = found || (join != nullptr && anchor.isIn(join->conditionStart, join->conditionEnd));
    });
    return found;
}

bool atTablePosition(const SelectStmt &select, const Anchor &anchor) {
    return anchor.isIn(select.fromStart, select.fromEnd) && !joinHoldsCaret(select, anchor);
}
