#pragma once

#include "frame/model/CodeScope.h"

/** The scope of an expression. */
class ExprInfo : public CodeScope {
public:
    static constexpr CodeObjType Type = CodeObjType::ExprInfo;
    ZERUD_POOLED(ExprInfo)

    /** An expression scope has no node, save that of a select item: its EXPRESSION node. */
    explicit ExprInfo(CodeObj *parent, SyntaxNode *node = nullptr) : CodeScope(Type, node, parent) {}

    /** Takes an operand; null is ignored. */
    void addSubExpr(CodeObj *operand) {
        if (operand != nullptr)
            items.emplace_back(operand);
    }

    /** The operands that matter to completion: sub-selects and nested expressions. */
    std::vector<Owned<CodeObj>> items;
};
