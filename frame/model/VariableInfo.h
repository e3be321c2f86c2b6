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
     * The data type as written, including any default value; empty if there is none. In `a, b INT` only `b` has a type.
     * A one-character type is also stored as empty, but the view still points to its position.
     */
    std::string_view dataType;
};
