#include "frame/model/SelectStmt.h"

#include <algorithm>
#include <iterator>
#include <unordered_set>

#include "frame/model/Identifier.h"
#include "frame/model/TableInfo.h"

std::vector<CodeObj *> SelectStmt::outputColumns() const {
    for (const SelectStmt *select = this; select != nullptr;) {
        if (!select->derivedColumns.empty())
            return select->derivedColumns;
        if (!select->columnList.empty())
            return {select->columnList.begin(), select->columnList.end()};
        if (!select->collected)
            return {select->items.begin(), select->items.end()};
        // The first query of a UNION names the columns of all.
        select = select->items.empty() ? nullptr : as<SelectStmt>(select->items.front());
    }
    return {};
}

void SelectStmt::giveNestedTo(Nursery &nursery) {
    for (auto list : {&items, &tables, &groupBy, &window, &orderBy})
        giveAllTo(nursery, *list);
    for (auto member : {&pivotSource, &procedure, &top})
        member->giveTo(nursery);
    where.giveTo(nursery);
    having.giveTo(nursery);
}

void SelectStmt::addSourceColumnsExcept(int connType, const std::vector<CodeUnit *> &exceptNames) {
    std::vector<CodeObj *> columns;
    if (auto select = as<SelectStmt>(pivotSource))
        columns = select->outputColumns();
    else if (auto table = as<TableInfo>(pivotSource))
        columns.assign(table->columns.begin(), table->columns.end());

    std::unordered_set<std::string> excepted;
    for (const CodeUnit *except : exceptNames) {
        if (Identifier name = except != nullptr ? normalizeIdentifier(except->text, connType, false) : std::nullopt)
            excepted.insert(identifierKey(*name, connType));
    }
    auto isExcepted = [&](const CodeObj *column) {
        Identifier alias = normalizeIdentifier(column->aliasText(), connType, true);
        Identifier name = alias ? alias : normalizeIdentifier(column->nameText(), connType, false);
        return name && excepted.count(identifierKey(*name, connType)) != 0;
    };
    std::remove_copy_if(columns.begin(), columns.end(), std::back_inserter(derivedColumns), isExcepted);
}
