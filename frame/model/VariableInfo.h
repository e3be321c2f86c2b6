#pragma once

#include "frame/model/CodeObj.h"

/** A declared variable, a cursor, a parameter or a loop variable. */
class VariableInfo : public CodeObj {
public:
    static constexpr CodeObjType Type = CodeObjType::VariableInfo;
    ZERUD_POOLED(VariableInfo)

    VariableInfo(SyntaxNode *node, CodeObj *parent, CodeUnit *name) : CodeObj(Type, node, parent) {
        adoptNames(name, {}, nullptr);
    }

    /** The data type as written, empty when none is. */
    std::string_view dataType;
};
