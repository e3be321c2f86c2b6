#pragma once

#include <string>

#include "frame/ConnType.h"
#include "frame/model/ColumnInfo.h"
#include "frame/model/ExprInfo.h"

/**
 * The scope of a query, or of an INSERT, UPDATE, DELETE or DO statement. A query always has two levels: a
 * collected one for the whole chain of UNIONs, whose items are the query blocks, even when there is just one.
 */
class SelectStmt : public CodeScope {
public:
    ZERUD_MODEL_CLASS(SelectStmt, CodeScope)

    SelectStmt(SyntaxNode *node, CodeObj *parent, bool collected) : CodeScope(node, parent), collected(collected) {}

    /** Takes a select item, or a query block of a collected select; null is ignored. */
    void addItem(CodeObj *item) { append(items, item); }

    /** Takes a FROM element; null is ignored. */
    void addTable(CodeObj *element) { append(tables, element); }

    /** The columns that this select offers to the outside, in order; they stay with their owners. */
    std::vector<CodeObj *> outputColumns() const;

    /** The select items that a shorter `columnList` does not rename; none when a star hides their positions. */
    std::vector<CodeObj *> columnsAfterList() const;

    /** Leaves the columns of `pivotSource` that `exceptNames` names out of `derivedColumns`. */
    void addSourceColumnsExcept(ConnType connType, const std::vector<CodeUnit *> &exceptNames);

    /** True for the scope of a SQL Server PIVOT or UNPIVOT. */
    bool isPivot() const { return pivotStart != nullptr; }

    void giveNestedTo(UnattachedObjects &unattached) override;

    const bool collected;

    /**
     * The select list (`ColumnInfo`, `ExprInfo`, sub-select), or the query blocks of a collected select; in a statement
     * that changes data, its expressions and the query that it reads from.
     */
    std::vector<Owned<CodeObj>> items;

    /** Names given to the output columns from outside, as in `(SELECT ...) t (a, b)`. */
    std::vector<Owned<ColumnInfo>> columnList;

    /** The FROM elements: `TableInfo`, `JoinInfo` or a derived table's `SelectStmt`; and the queries of WITH. */
    std::vector<Owned<CodeObj>> tables;

    Owned<ExprInfo> where;
    Owned<ExprInfo> having;
    std::vector<Owned<CodeObj>> groupBy;
    std::vector<Owned<CodeObj>> window;
    std::vector<Owned<CodeObj>> orderBy;

    /** The input of a SQL Server PIVOT or UNPIVOT. */
    Owned<CodeObj> pivotSource;

    /** The arguments of MySQL's PROCEDURE clause and of SQL Server's TOP. */
    Owned<CodeObj> procedure;
    Owned<CodeObj> top;

    /** First and last character of the FROM clause; null when there is none. */
    const char *fromStart = nullptr;
    const char *fromEnd = nullptr;

    /** First character of the PIVOT or UNPIVOT clause; null when there is none. */
    const char *pivotStart = nullptr;

private:
    /** The output of a PIVOT or UNPIVOT: its own items, then the columns of its source that it does not consume. */
    std::vector<CodeObj *> derivedColumns() const;

    /** The `identifierKey`s of the consumed columns, and the server kind that they were made for. */
    std::vector<std::string> exceptedKeys;
    ConnType pivotConnType = ConnMSSQL;
};
