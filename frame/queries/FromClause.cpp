#include "frame/queries/FromClause.h"

#include "frame/model/JoinInfo.h"

/** Calls `visit` for each join and each element of `select`; the elements come in text order. */
template <class Visit>
static void visitTables(const SelectStmt &select, Visit visit) {
    std::vector<const CodeObj *> waiting;
    for (const CodeObj *outermost : select.tables) {
        waiting.push_back(outermost);
        while (!waiting.empty()) {
            const CodeObj *object = waiting.back();
            waiting.pop_back();
            if (auto join = as<JoinInfo>(object))
                waiting.insert(waiting.end(), {join->right, join->left});
            if (object != nullptr)
                visit(*object, object != outermost);
        }
    }
}

/**
 * The chain of a UNION has no tables but the queries of WITH. A statement that changes data has them among its others;
 * they alone have their name in front.
 */
static bool isWithQuery(const CodeObj &object, const SelectStmt &select) {
    auto query = as<SelectStmt>(&object);
    const char *name = object.aliasText().data();
    return query != nullptr && (select.collected || (name != nullptr && name <= query->start));
}

std::vector<FromElement> elementsOf(const SelectStmt &select, ConnType connType) {
    std::vector<FromElement> elements;
    visitTables(select, [&](const CodeObj &object, bool isJoined) {
        if (as<JoinInfo>(&object) != nullptr)
            return;
        elements.push_back({&object, normalizeIdentifier(object.lastPartText(), connType, false),
                            normalizeIdentifier(object.nameText(), connType, false),
                            normalizeIdentifier(object.aliasText(), connType, true), isJoined,
                            isWithQuery(object, select)});
    });
    return elements;
}

bool joinHoldsCaret(const SelectStmt &select, const Anchor &anchor) {
    bool holds = false;
    visitTables(select, [&](const CodeObj &object, bool) {
        auto join = as<JoinInfo>(&object);
        holds = holds || (join != nullptr && anchor.isIn(join->conditionStart, join->conditionEnd));
    });
    return holds;
}

bool atTablePosition(const SelectStmt &select, const Anchor &anchor) {
    return anchor.isIn(select.fromStart, select.fromEnd) && !joinHoldsCaret(select, anchor);
}
