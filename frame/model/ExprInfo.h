#pragma once

#include "frame/model/CodeScope.h"

/** The scope of an expression or of a list of them. All that counts inside are the queries, its children. */
class ExprInfo : public CodeScope {
public:
    ZERUD_POOLED(ExprInfo)
    explicit ExprInfo(CodeObj *parent) : CodeScope(parent) {}
};
