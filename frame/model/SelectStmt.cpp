#include "frame/model/SelectStmt.h"

#include <algorithm>
#include <iterator>

#include "frame/model/Identifier.h"
#include "frame/model/TableInfo.h"

const std::vector<CodeObj *> &SelectStmt::outputColumns() const {
    const SelectStmt *select = this;
    while (true) {
        if (!select->derivedColumns.empty())
            return select->derivedColumns;
        if (!select->columnList.empty())
            return select->columnList;
        // The first query of a UNION names the columns of all.
        auto first = select->collected && !select->items.empty() ? as<SelectStmt>(select->items.front()) : nullptr;
        if (first == nullptr)
            return select->items;
        select = first;
    }
}

void SelectStmt::addSourceColumnsExcept(int connType, const std::vector<std::string_view> &exceptNames) {
    auto isExcepted = [&](const CodeObj *column) {
        Identifier alias = normalizeIdentifier(column->alias, connType, true);
        Identifier name = alias ? alias : normalizeIdentifier(column->name, connType, false);
        return std::any_of(exceptNames.begin(), exceptNames.end(), [&](std::string_view except) {
            return identifierEquals(name, normalizeIdentifier(except, connType, false), connType);
        });
    };
    auto select = as<SelectStmt>(pivotSource);
    auto table = as<TableInfo>(pivotSource);
    if (select == nullptr && table == nullptr)
        return;
    const std::vector<CodeObj *> &columns = select != nullptr ? select->outputColumns() : table->columns;
    std::remove_copy_if(columns.begin(), columns.end(), std::back_inserter(derivedColumns), isExcepted);
}
