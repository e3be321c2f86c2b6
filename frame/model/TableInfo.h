#pragma once

#include "frame/model/ColumnInfo.h"

/** A table reference in a FROM clause. */
class TableInfo : public CodeObj {
public:
    ZERUD_MODEL_CLASS(TableInfo, CodeObj)

    TableInfo(SyntaxNode *node, CodeObj *parent, CodeUnit *name = nullptr, const std::vector<CodeUnit *> &parts = {},
              CodeUnit *alias = nullptr)
        : CodeObj(node, parent) {
        setNameParts(name, parts, alias, nullptr);
    }

    /** Takes ownership of the names of a table that has none yet. `dblink` is an Oracle database link, or null. */
    void setNameParts(CodeUnit *name, const std::vector<CodeUnit *> &parts, CodeUnit *alias, CodeUnit *dblink) {
        adoptNames(name, parts, alias);
        this->dblink = dblink;
        if (dblink != nullptr)
            dblink->setParent(this);
    }

    Owned<CodeUnit> dblink;

    /** The column names listed with the table reference itself: `f(1) t (a, b)`. */
    std::vector<Owned<ColumnInfo>> columns;
};
