#pragma once

#include "frame/model/CodeObj.h"

/** A table reference in a FROM clause. */
class TableInfo : public CodeObj {
public:
    ZERUD_POOLED(TableInfo)
    explicit TableInfo(CodeObj *parent) : CodeObj(parent) {}

    /** Column names given with the table itself, as SQL Server and Snowflake allow. */
    std::vector<CodeObj *> columns;
};
