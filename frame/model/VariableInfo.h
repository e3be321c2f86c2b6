#pragma once

#include "frame/model/CodeObj.h"

/** A declared variable, a cursor, a parameter or a loop variable. */
class VariableInfo : public CodeObj {
public:
    ZERUD_POOLED(VariableInfo)
    explicit VariableInfo(CodeObj *parent) : CodeObj(parent) {}

    /** The data type as written, empty when none is. */
    std::string_view dataType;
};
