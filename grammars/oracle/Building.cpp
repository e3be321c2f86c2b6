#include "grammars/oracle/Building.h"

#include "grammars/support/Span.h"
#include "grammars/support/Word.h"

namespace oracle {

void setBody(CompoundStmt *block, pANTLR3_BASE_TREE root) {
    block->bodyStart = spanStart(root->getToken(root));
    block->bodyEnd = spanEnd(root->getToken(root));
}

void setLink(TableInfo *table, pANTLR3_BASE_TREE word) {
    table->dblink = new CodeUnit(word, table, textOf(word->getToken(word)));
}

} // namespace oracle
