#include "frame/model/SelectStmt.h"

#include <algorithm>

#include "frame/model/Identifier.h"
#include "frame/model/TableInfo.h"

template <class T>
static std::vector<CodeObj *> pointers(const std::vector<Owned<T>> &owned) {
    std::vector<CodeObj *> objects;
    objects.reserve(owned.size());
    for (const Owned<T> &object : owned)
        objects.push_back(object.get());
    return objects;
}

std::vector<CodeObj *> SelectStmt::outputColumns() const {
    const SelectStmt *select = this;
    while (select != nullptr) {
        if (!select->derivedColumns.empty())
            return select->derivedColumns;
        if (!select->columnList.empty())
            return pointers(select->columnList);
        if (!select->collected)
            return pointers(select->items);
        // The first query of a UNION names the columns of all.
        select = select->items.empty() ? nullptr : as<SelectStmt>(select->items.front().get());
    }
    return {};
}

/** The name under which a column can be referred to from outside; none for an expression without an alias. */
static Identifier outputName(const CodeObj *column, int connType) {
    Identifier alias = normalizeIdentifier(column->aliasText(), connType, true);
    return alias || !column->isType(CodeObjType::ColumnInfo) ? alias
                                                             : normalizeIdentifier(column->nameText(), connType, false);
}

void SelectStmt::addSourceColumnsExcept(int connType, const std::vector<CodeUnit *> &exceptNames) {
    std::vector<CodeObj *> columns;
    if (auto select = as<SelectStmt>(pivotSource.get()))
        columns = select->outputColumns();
    else if (auto table = as<TableInfo>(pivotSource.get()))
        columns = pointers(table->columns);

    std::vector<Identifier> excluded;
    for (const CodeUnit *name : exceptNames)
        excluded.push_back(normalizeIdentifier(name->text, connType, false));
    for (CodeObj *column : columns) {
        Identifier name = outputName(column, connType);
        auto matches = [&](const Identifier &other) { return identifierEquals(name, other, connType); };
        if (std::none_of(excluded.begin(), excluded.end(), matches))
            derivedColumns.push_back(column);
    }
}
