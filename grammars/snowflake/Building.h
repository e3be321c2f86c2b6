#pragma once

#include "grammars/support/ModelBuilder.h"

/** What the walker of Snowflake calls beside the common builders. */
namespace snowflake {

/** Makes a column that REPLACE or RENAME names, with the qualifier of the star or the column before it in `select`. */
ColumnInfo *makeStarColumn(const ModelBuilder &model, pANTLR3_BASE_TREE root, SelectStmt *select);

} // namespace snowflake
