#include "frame/queries/Completion.h"

#include "frame/model/CompoundStmt.h"
#include "frame/queries/FromElements.h"
#include "frame/queries/TablePosition.h"
#include "frame/queries/Variables.h"

/** Adds the columns of the queries in `loop`, the source of a FOR loop. */
static void addLoopColumns(const CodeObj *loop, int connType, Names &names) {
    if (auto select = as<SelectStmt>(loop))
        addOutputColumns(*select, connType, names);
    else if (auto expression = as<ExprInfo>(loop))
        for (const auto &item : expression->items)
            addLoopColumns(item.get(), connType, names);
}

static void addBlock(const CompoundStmt &block, const Lookup &lookup, Names &names) {
    if (block.loopVariable != nullptr && lookup.matches(block.loopVariable->nameText(), true)) {
        for (const auto &query : block.queries)
            addLoopColumns(query.get(), lookup.connType, names);
    }
    if (!lookup.onlyNamed) {
        for (Name &variable : declaredVariables(block))
            names.add(std::move(variable));
    }
}

/** True in a PIVOT clause, whose expressions see nothing but what it turns. */
static bool inPivot(const SelectStmt &select, const Anchor &anchor) {
    return select.pivotStart != nullptr && anchor.word.data() >= select.pivotStart;
}

/** Adds what the expressions of `select` see. `inner` is the scope inside it that holds the caret, if any does. */
static void addSelect(const SelectStmt &select, const CodeScope *inner, const Caret &caret, const Lookup &lookup,
                      Names &names) {
    if (inPivot(select, caret.anchor)) {
        addFromElement(select.pivotSource.get(), lookup, names);
        return;
    }
    // A derived table does not see the tables beside it, unlike a sub-select in a join's condition. With LATERAL it
    // does, so one that is named before a period counts.
    bool inDerivedTable = as<SelectStmt>(inner) != nullptr && atTablePosition(select, caret.anchor);
    // The chain of a UNION has no FROM clause; its tables are the queries of a WITH clause.
    if ((inDerivedTable && !caret.afterPeriod) || select.collected)
        return;
    for (const auto &element : select.tables)
        addFromElement(element.get(), lookup, names);
}

/** The scope that a word at `anchor` belongs to. What a PIVOT clause turns belongs to the query around it. */
static const CodeScope *scopeAt(const CodeScope &statement, const Anchor &anchor) {
    const CodeScope *scope = statement.findInnermostScope(anchor);
    auto select = as<SelectStmt>(scope);
    bool inPivotSource = select != nullptr && select->pivotStart != nullptr && !inPivot(*select, anchor);
    return inPivotSource && scope->enclosingScope() != nullptr ? scope->enclosingScope() : scope;
}

static void addVisible(const CodeScope *scope, const Caret &caret, const Lookup &lookup, Names &names) {
    const CodeScope *inner = nullptr;
    for (; scope != nullptr; inner = scope, scope = scope->enclosingScope()) {
        if (auto select = as<SelectStmt>(scope))
            addSelect(*select, inner, caret, lookup, names);
        else if (auto block = as<CompoundStmt>(scope))
            addBlock(*block, lookup, names);
        // The innermost element of a name hides those further out.
        if (lookup.onlyNamed && !names.found().empty())
            return;
    }
}

void addNamesAt(const Caret &caret, const CodeScope &statement, const Identifier &word, int connType, Names &names) {
    const CodeScope *scope = scopeAt(statement, caret.anchor);
    auto select = as<SelectStmt>(scope);
    if (select != nullptr && atTablePosition(*select, caret.anchor))
        return addTablesAt(caret, *select, word, connType, names);

    bool isInside = caret.anchor.isIn(statement.start, statement.end);
    if (isInside && word && (caret.afterPeriod || caret.isWordGiven))
        addVisible(scope, caret, {connType, word, caret.afterPeriod, true}, names);
    if (isInside && !caret.afterPeriod && names.found().empty())
        addVisible(scope, caret, {connType, word}, names);
    if (!names.found().empty())
        return;
    if (caret.afterPeriod && word)
        names.add({"", *word, "", PossibleIdent::Unresolved});
    else
        names.add({"", "", "", PossibleIdent::Nothing});
}

void addAllNames(const CodeScope &statement, int connType, Names &names) {
    if (auto block = as<CompoundStmt>(&statement)) {
        for (Name &variable : declaredVariables(*block))
            names.add(std::move(variable));
        return;
    }
    auto select = as<SelectStmt>(&statement);
    if (select == nullptr)
        return;
    for (const CodeScope *child : select->children)
        addAllNames(*child, connType, names);
    addOutputColumns(*select, connType, names);
    for (const auto &element : select->tables)
        addFromElement(element.get(), {connType}, names);
    if (select->pivotSource)
        addFromElement(select->pivotSource.get(), {connType}, names);
}
