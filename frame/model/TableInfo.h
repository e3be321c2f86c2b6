#pragma once

#include "frame/model/ColumnInfo.h"

/** A table reference in a FROM clause. */
class TableInfo : public CodeObj {
public:
    static constexpr CodeObjType Type = CodeObjType::TableInfo;
    ZERUD_POOLED(TableInfo)

    TableInfo(SyntaxNode *node, CodeObj *parent, CodeUnit *name, std::vector<CodeUnit *> parts, CodeUnit *alias)
        : CodeObj(Type, node, parent) {
        setNameParts(name, std::move(parts), alias, nullptr);
    }

    /** Takes the names of a table that has none yet. `dblink` is the database link of an Oracle table, or null. */
    void setNameParts(CodeUnit *name, std::vector<CodeUnit *> parts, CodeUnit *alias, CodeUnit *dblink) {
        adoptNames(name, std::move(parts), alias);
        this->dblink = dblink;
        if (dblink != nullptr)
            dblink->setParent(this);
    }

    Owned<CodeUnit> dblink;

    /** Column names given with the table itself, as SQL Server and Snowflake allow. */
    std::vector<Owned<ColumnInfo>> columns;
};
