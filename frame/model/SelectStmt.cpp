#include "frame/model/SelectStmt.h"

#include <algorithm>
#include <iterator>

#include "frame/model/Identifier.h"
#include "frame/model/TableInfo.h"

std::vector<CodeObj *> SelectStmt::outputColumns() const {
    if (!derivedColumns.empty())
        return derivedColumns;
    if (!columnList.empty())
        return {columnList.begin(), columnList.end()};
    if (!collected)
        return {items.begin(), items.end()};
    // The first query of a UNION names the columns of all.
    auto first = items.empty() ? nullptr : as<SelectStmt>(items.front());
    return first != nullptr ? first->outputColumns() : std::vector<CodeObj *>();
}

void SelectStmt::addSourceColumnsExcept(int connType, const std::vector<CodeUnit *> &exceptNames) {
    std::vector<CodeObj *> columns;
    if (auto select = as<SelectStmt>(pivotSource))
        columns = select->outputColumns();
    else if (auto table = as<TableInfo>(pivotSource))
        columns.assign(table->columns.begin(), table->columns.end());

    auto isExcepted = [&](const CodeObj *column) {
        Identifier alias = normalizeIdentifier(column->aliasText(), connType, true);
        Identifier name = alias ? alias : normalizeIdentifier(column->nameText(), connType, false);
        return std::any_of(exceptNames.begin(), exceptNames.end(), [&](const CodeUnit *except) {
            return identifierEquals(name, normalizeIdentifier(except->text, connType, false), connType);
        });
    };
    std::remove_copy_if(columns.begin(), columns.end(), std::back_inserter(derivedColumns), isExcepted);
}
