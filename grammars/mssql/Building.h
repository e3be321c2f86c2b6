#pragma once

#include <vector>

#include "frame/model/CompoundStmt.h"
#include "frame/model/SelectStmt.h"

/** What the walker of SQL Server calls beside the common builders. */
namespace mssql {

/** Who gets the variables that a block declares: the stored program when the block stands directly in it. */
CompoundStmt *holderOfVariables(CompoundStmt *block);

/** Lets a PIVOT or UNPIVOT take its source, which may be null, and those of its columns that are not `used`. */
void turnSource(SelectStmt *pivot, CodeObj *source, const std::vector<CodeUnit *> &used);

} // namespace mssql
