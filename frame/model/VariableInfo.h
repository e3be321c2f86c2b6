#pragma once

#include "frame/model/CodeObj.h"

/** A declared variable, a cursor, a parameter or a loop variable. */
class VariableInfo : public CodeObj {
public:
    ZERUD_MODEL_CLASS(VariableInfo, CodeObj)

    VariableInfo(SyntaxNode *node, CodeObj *parent, CodeUnit *name = nullptr) : CodeObj(node, parent) {
        adoptNames(name, {}, nullptr);
    }

    /**
     * The data type as written, with a default value; empty when none is. In `a, b INT` only the last one has it. A
     * type of one character is empty too, but has its place.
     */
    std::string_view dataType;
};
