#pragma once

#include "frame/model/CodeScope.h"

/** The scope of an expression or of a list of expressions. */
class ExprInfo : public CodeScope {
public:
    ZERUD_MODEL_CLASS(ExprInfo, CodeScope)

    /** `node` starts out null. A walker that has a node for the expression sets it afterwards. */
    explicit ExprInfo(CodeObj *parent) : CodeScope(nullptr, parent) {}

    /** Takes ownership of an operand. Null is ignored. */
    void addSubExpr(CodeObj *operand) { append(items, operand); }

    void giveNestedTo(UnattachedObjects &unattached) override { giveAllTo(unattached, items); }

    /** The operands that matter for completion: subqueries and nested expressions. */
    std::vector<Owned<CodeObj>> items;
};
