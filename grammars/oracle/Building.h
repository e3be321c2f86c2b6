#pragma once

#include "grammars/support/ModelBuilder.h"

/** What the walker of Oracle calls beside the common builders. */
namespace oracle {

/** Takes the range of the BEGIN ... END after the declarations of a block. */
void setBody(CompoundStmt *block, pANTLR3_BASE_TREE root);

/** Takes the database link of a table, with its at sign. */
void setLink(TableInfo *table, pANTLR3_BASE_TREE word);

} // namespace oracle
