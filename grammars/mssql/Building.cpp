#include "grammars/mssql/Building.h"

#include "frame/ZerudParser.h"
#include "frame/model/ParameterCreateStmt.h"

namespace mssql {

CompoundStmt *ownerOfVariables(CompoundStmt *block) {
    CompoundStmt *program = as<ParameterCreateStmt>(block->parent);
    return program != nullptr ? program : block;
}

void setPivotSource(SelectStmt *pivot, CodeObj *source, const std::vector<CodeUnit *> &used) {
    pivot->pivotStart = pivot->start;
    pivot->pivotSource = source;
    if (source != nullptr)
        source->setParent(pivot);
    if (auto scope = as<CodeScope>(source))
        pivot->start = scope->start;
    pivot->addSourceColumnsExcept(ConnMSSQL, used);
}

} // namespace mssql
