#pragma once

#include "frame/model/CodeScope.h"

/**
 * The scope of a query, or of an INSERT, UPDATE, DELETE or DO statement. A query always has two levels: a
 * collected one for the whole chain of UNIONs, whose items are the query blocks, even when there is just one.
 */
class SelectStmt : public CodeScope {
public:
    ZERUD_POOLED(SelectStmt)
    SelectStmt(CodeObj *parent, bool collected) : CodeScope(parent), collected(collected) {}

    /** Adds a select item, or a query block of a collected select; null is ignored. */
    void addItem(CodeObj *item) {
        if (item != nullptr)
            items.push_back(item);
    }

    /** Adds a FROM element; null is ignored. */
    void addTable(CodeObj *element) {
        if (element != nullptr)
            tables.push_back(element);
    }

    /** The columns that this select itself names for the outside, in order. */
    const std::vector<CodeObj *> &outputColumns() const;

    const bool collected;

    /** The select list (`ColumnInfo`, `ExprInfo`, sub-select), or the query blocks of a collected select. */
    std::vector<CodeObj *> items;

    /** Names given to the output columns from outside, as in SQL Server's `(SELECT ...) t (a, b)`. */
    std::vector<CodeObj *> columnList;

    /** The FROM elements: `TableInfo`, `JoinInfo` or a derived table's `SelectStmt`. */
    std::vector<CodeObj *> tables;

    /** First and last character of the FROM clause; null when there is none. */
    const char *fromStart = nullptr;
    const char *fromEnd = nullptr;

    /**
     * First character of the clauses whose expressions see the aliases of the select list, such as ORDER BY; null when
     * there are none.
     */
    const char *aliasesStart = nullptr;

    /**
     * What a SQL Server PIVOT or UNPIVOT turns, and the names of the columns that it consumes; the others are columns
     * of this select, too. `pivotStart` is the first character of the clause, null when there is none.
     */
    CodeObj *pivotSource = nullptr;
    std::vector<std::string_view> pivotedColumns;
    const char *pivotStart = nullptr;
};
