#include "frame/queries/Completion.h"

#include "frame/model/CompoundStmt.h"
#include "frame/queries/FromElements.h"
#include "frame/queries/TablePosition.h"
#include "frame/queries/Variables.h"

/** Adds the columns of the queries in `source`, which a FOR loop runs over. */
static void addLoopColumns(const CodeObj *source, int connType, Names &names) {
    if (auto select = as<SelectStmt>(source))
        outputColumnCandidates(*select, connType, names);
    else if (auto expr = as<ExprInfo>(source))
        for (const CodeObj *item : expr->items)
            addLoopColumns(item, connType, names);
}

/** Adds the columns of a FOR loop's queries when its record variable is asked for. */
static void loopVariableCandidates(const CompoundStmt &block, const Lookup &lookup, Names &names) {
    if (block.loopVariable == nullptr || !lookup.matches(block.loopVariable->nameText(), true))
        return;
    for (const CodeObj *query : block.queries)
        addLoopColumns(query, lookup.connType, names);
}

static void variableCandidates(const CompoundStmt &block, Names &names) {
    std::vector<Name> variables;
    collectVariables(block, variables);
    for (Name &variable : variables)
        names.add(std::move(variable));
}

/** True in a PIVOT clause, whose expressions see nothing but what it turns. */
static bool inPivot(const SelectStmt &select, const Anchor &anchor) {
    return select.pivotStart != nullptr && anchor.word.data() >= select.pivotStart;
}

/** Adds what the expressions of `select` see. `inner` is the scope inside it that holds the caret, if any does. */
static void selectScopeCandidates(const SelectStmt &select, const CodeScope *inner, const Caret &caret,
                                  const Lookup &lookup, Names &names) {
    if (inPivot(select, caret.anchor)) {
        fromElementCandidates(select.pivotSource, lookup, names);
        return;
    }
    // A derived table does not see the tables beside it, unlike a sub-select in a join's condition. With LATERAL it
    // does, so one that is named before a period counts.
    bool inDerivedTable = as<SelectStmt>(inner) != nullptr && atTablePosition(select, caret.anchor);
    // The chain of a UNION has no FROM clause; its tables are the queries of a WITH clause.
    if ((!inDerivedTable || caret.afterPeriod) && !select.collected)
        tablesCandidates(select, lookup, names);
}

/** The scope that a word at `anchor` belongs to. What a PIVOT clause turns belongs to the query around it. */
static const CodeScope *scopeAt(const CodeScope &statement, const Anchor &anchor) {
    const CodeScope *scope = statement.findInnermostScope(anchor);
    auto select = as<SelectStmt>(scope);
    bool inPivotSource = select != nullptr && select->pivotStart != nullptr && !inPivot(*select, anchor);
    return inPivotSource && scope->enclosingScope() != nullptr ? scope->enclosingScope() : scope;
}

/** Adds what is visible from `scope` outwards. */
static void visibleCandidates(const CodeScope *scope, const Caret &caret, const Lookup &lookup, Names &names) {
    const CodeScope *inner = nullptr;
    for (; scope != nullptr; inner = scope, scope = scope->enclosingScope()) {
        if (auto select = as<SelectStmt>(scope)) {
            selectScopeCandidates(*select, inner, caret, lookup, names);
        } else if (auto block = as<CompoundStmt>(scope)) {
            loopVariableCandidates(*block, lookup, names);
            if (lookup.wanted == Lookup::Everything)
                variableCandidates(*block, names);
        }
        // The innermost element of a name hides those further out.
        if (lookup.wanted != Lookup::Everything && !names.found().empty())
            return;
    }
}

void candidatesAt(const Caret &caret, const CodeScope &statement, int connType, Names &names) {
    const CodeScope *scope = scopeAt(statement, caret.anchor);
    auto select = as<SelectStmt>(scope);
    if (select != nullptr && atTablePosition(*select, caret.anchor))
        return tablePositionCandidates(*select, caret, connType, names);

    bool isInside = caret.anchor.isIn(statement.start, statement.end);
    Lookup::Wanted wanted = caret.afterPeriod   ? Lookup::Columns
                            : caret.isWordGiven ? Lookup::Named
                                                : Lookup::Everything;
    if (isInside && caret.word && wanted != Lookup::Everything)
        visibleCandidates(scope, caret, {connType, caret.word, wanted}, names);
    if (isInside && !caret.afterPeriod && names.found().empty())
        visibleCandidates(scope, caret, {connType, caret.word}, names);
    if (!names.found().empty())
        return;
    if (caret.afterPeriod && caret.word)
        names.add({"", *caret.word, "", PossibleIdent::Unresolved});
    else
        names.add({"", "", "", PossibleIdent::Nothing});
}

void allSelectCandidates(const CodeScope &scope, int connType, Names &names) {
    if (auto block = as<CompoundStmt>(&scope))
        return variableCandidates(*block, names);
    for (const CodeScope *child : scope.children)
        allSelectCandidates(*child, connType, names);
    if (auto select = as<SelectStmt>(&scope)) {
        outputColumnCandidates(*select, connType, names);
        tablesCandidates(*select, {connType}, names);
        fromElementCandidates(select->pivotSource, {connType}, names);
    }
}
