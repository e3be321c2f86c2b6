#pragma once

#include <vector>

#include "frame/model/CompoundStmt.h"
#include "frame/model/SelectStmt.h"

/** The model builders that only the SQL Server walker uses. */
namespace mssql {

/** Returns the owner of a block's variables: the stored program if the block is directly in it, else the block. */
CompoundStmt *ownerOfVariables(CompoundStmt *block);

/** Sets the source of a PIVOT or UNPIVOT, which may be null. The result also has its columns, except those `used`. */
void setPivotSource(SelectStmt *pivot, CodeObj *source, const std::vector<CodeUnit *> &used);

} // namespace mssql
