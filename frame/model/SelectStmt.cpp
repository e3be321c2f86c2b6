#include "frame/model/SelectStmt.h"

#include <algorithm>
#include <iterator>
#include <unordered_set>

#include "frame/model/Identifier.h"
#include "frame/model/TableInfo.h"

std::vector<CodeObj *> SelectStmt::outputColumns() const {
    for (const SelectStmt *select = this; select != nullptr;) {
        if (select->isPivot())
            return select->derivedColumns();
        if (!select->columnList.empty())
            return {select->columnList.begin(), select->columnList.end()};
        if (!select->collected)
            return {select->items.begin(), select->items.end()};
        // The columns of a UNION take their names from its first query.
        select = select->items.empty() ? nullptr : as<SelectStmt>(select->items.front());
    }
    return {};
}

/** True for `*`, `t.*` and `(t.address).*`. */
static bool isStar(const CodeObj *item) {
    auto expr = as<ExprInfo>(item);
    return expr != nullptr ? expr->end != nullptr && *expr->end == '*' : item->nameText() == "*";
}

std::vector<CodeObj *> SelectStmt::columnsAfterList() const {
    auto first = collected && !items.empty() ? as<SelectStmt>(items.front()) : nullptr;
    std::vector<CodeObj *> columns = first != nullptr ? first->outputColumns() : std::vector<CodeObj *>();
    if (columns.size() <= columnList.size() || std::any_of(columns.begin(), columns.end(), isStar))
        return {};
    return {columns.begin() + columnList.size(), columns.end()};
}

void SelectStmt::giveNestedTo(UnattachedObjects &unattached) {
    for (auto list : {&items, &tables, &groupBy, &window, &orderBy})
        giveAllTo(unattached, *list);
    for (auto member : {&pivotSource, &procedure, &top})
        member->giveTo(unattached);
    where.giveTo(unattached);
    having.giveTo(unattached);
}

void SelectStmt::addSourceColumnsExcept(ConnType connType, const std::vector<CodeUnit *> &exceptNames) {
    pivotConnType = connType;
    for (const CodeUnit *except : exceptNames) {
        if (except == nullptr)
            continue;
        if (Identifier name = normalizeIdentifier(except->text, connType, QuoteRules::Name))
            exceptedKeys.push_back(identifierKey(*name, connType));
    }
}

// Computed on demand: in a chain of PIVOTs, a stored list for each would repeat all columns of the source.
std::vector<CodeObj *> SelectStmt::derivedColumns() const {
    std::vector<CodeObj *> columns;
    std::unordered_set<std::string> excepted;
    auto isExcepted = [&](const CodeObj *column) {
        Identifier alias = normalizeIdentifier(column->aliasText(), pivotConnType, QuoteRules::Alias);
        Identifier name = alias ? alias : normalizeIdentifier(column->nameText(), pivotConnType, QuoteRules::Name);
        return name && excepted.count(identifierKey(*name, pivotConnType)) != 0;
    };
    auto add = [&](const auto &list) {
        std::remove_copy_if(list.begin(), list.end(), std::back_inserter(columns), isExcepted);
    };
    const CodeObj *source = this;
    for (auto pivot = this; pivot != nullptr && pivot->isPivot(); pivot = as<SelectStmt>(source)) {
        add(pivot->items);
        excepted.insert(pivot->exceptedKeys.begin(), pivot->exceptedKeys.end());
        source = pivot->pivotSource;
    }
    if (auto select = as<SelectStmt>(source))
        add(select->outputColumns());
    else if (auto table = as<TableInfo>(source))
        add(table->columns);
    return columns;
}
