#pragma once

#include "frame/model/CodeScope.h"

/** The scope of an expression or of a list of them. */
class ExprInfo : public CodeScope {
public:
    ZERUD_MODEL_CLASS(ExprInfo, CodeScope)

    /** A walker that has a node for the expression binds it afterwards. */
    explicit ExprInfo(CodeObj *parent) : CodeScope(nullptr, parent) {}

    /** Takes an operand; null is ignored. */
    void addSubExpr(CodeObj *operand) { append(items, operand); }

    void giveNestedTo(UnattachedObjects &unattached) override { giveAllTo(unattached, items); }

    /** The operands that matter to completion: sub-selects and nested expressions. */
    std::vector<Owned<CodeObj>> items;
};
