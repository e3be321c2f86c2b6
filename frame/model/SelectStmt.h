#pragma once

#include <string>

#include "frame/ConnType.h"
#include "frame/model/ColumnInfo.h"
#include "frame/model/ExprInfo.h"

/**
 * The scope of a query, or of an INSERT, UPDATE, DELETE or DO statement. A query always has two levels, even if it has
 * no UNION: an outer, "collected" `SelectStmt` for the whole chain of set operations, and as its items one `SelectStmt`
 * for each query block.
 */
class SelectStmt : public CodeScope {
public:
    ZERUD_MODEL_CLASS(SelectStmt, CodeScope)

    SelectStmt(SyntaxNode *node, CodeObj *parent, bool collected) : CodeScope(node, parent), collected(collected) {}

    /** Takes ownership of a select item or, in a collected select, of a query block. Null is ignored. */
    void addItem(CodeObj *item) { append(items, item); }

    /** Takes ownership of a FROM element. Null is ignored. */
    void addTable(CodeObj *element) { append(tables, element); }

    /** Returns the columns of the query's result, in order. The caller does not own them. */
    std::vector<CodeObj *> outputColumns() const;

    /**
     * Returns the select items that remain when `columnList` is shorter than the select list, and so keep their own
     * names. Returns none if the select list contains a star, because the items' positions are then unknown.
     */
    std::vector<CodeObj *> columnsAfterList() const;

    /** Excludes the columns of `pivotSource` that are named in `exceptNames` from `derivedColumns`. */
    void addSourceColumnsExcept(ConnType connType, const std::vector<CodeUnit *> &exceptNames);

    /** True for the scope of a SQL Server PIVOT or UNPIVOT. */
    bool isPivot() const { return pivotStart != nullptr; }

    void giveNestedTo(UnattachedObjects &unattached) override;

    const bool collected;

    /**
     * The select list (`ColumnInfo`, `ExprInfo` or a subquery), or the query blocks of a collected select. For a DML
     * statement, its expressions and the query that it reads from.
     */
    std::vector<Owned<CodeObj>> items;

    /** The column aliases of a derived table or CTE: `a` and `b` in `(SELECT ...) t (a, b)`. */
    std::vector<Owned<ColumnInfo>> columnList;

    /** The FROM elements (`TableInfo`, `JoinInfo`, or the `SelectStmt` of a derived table) and the CTEs. */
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

    /** The first and last character of the FROM clause; null if there is none. */
    const char *fromStart = nullptr;
    const char *fromEnd = nullptr;

    /** The first character of the PIVOT or UNPIVOT clause; null if there is none. */
    const char *pivotStart = nullptr;

private:
    /** The output of a PIVOT or UNPIVOT: its own items, then the columns of its source that it does not consume. */
    std::vector<CodeObj *> derivedColumns() const;

    /** The `identifierKey` of each consumed column, and the server kind that the keys were computed for. */
    std::vector<std::string> exceptedKeys;
    ConnType pivotConnType = ConnMSSQL;
};
