#pragma once

#include "frame/model/Identifier.h"
#include "frame/model/SelectStmt.h"
#include "frame/queries/Names.h"

/** The query that a WITH clause around `table` defines under its name; null for a table of the server. */
const SelectStmt *findWithQuery(const CodeObj &table, int connType);

/** Adds the names that the WITH clauses around `select` define, as tables for its FROM clause. */
void addWithQueries(const SelectStmt &select, int connType, Names &names);
