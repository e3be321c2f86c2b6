#include "frame/model/CodeUnit.h"

#include "frame/model/Nursery.h"

/** The direct base of each class, in the order of `CodeObjType`. */
static constexpr CodeObjType Bases[] = {
    CodeObjType::CodeUnit,     // CodeUnit
    CodeObjType::CodeUnit,     // CodeObj
    CodeObjType::CodeObj,      // ColumnInfo
    CodeObjType::CodeObj,      // TableInfo
    CodeObjType::CodeScope,    // SelectStmt
    CodeObjType::CodeObj,      // CodeScope
    CodeObjType::CodeScope,    // ExprInfo
    CodeObjType::CodeObj,      // JoinInfo
    CodeObjType::CodeScope,    // CompoundStmt
    CodeObjType::CodeObj,      // VariableInfo
    CodeObjType::CompoundStmt, // ParameterCreateStmt
};

bool CodeUnit::isKindOf(CodeObjType other) const {
    CodeObjType kind = type;
    while (kind != other && kind != CodeObjType::CodeUnit)
        kind = Bases[static_cast<int>(kind)];
    return kind == other && (other != CodeObjType::CodeUnit || type == other);
}

void CodeUnit::leaveNursery() {
    if (nursery == nullptr)
        return;
    (previous != nullptr ? previous->next : nursery->first) = next;
    if (next != nullptr)
        next->previous = previous;
    nursery = nullptr;
    previous = next = nullptr;
}
