#pragma once

#include "frame/model/CompoundStmt.h"

enum class ProgramKind { Unset, Procedure, Function, Package, Type, Trigger };

/** The scope of a stored program, from CREATE to its end. Its body is one of its children. */
class ParameterCreateStmt : public CompoundStmt {
public:
    ZERUD_POOLED(ParameterCreateStmt)
    explicit ParameterCreateStmt(CodeObj *parent) : CompoundStmt(parent) {}

    /** Adds a parameter; null is ignored. */
    void addParameter(VariableInfo *parameter) {
        if (parameter != nullptr)
            parameters.push_back(parameter);
    }

    ProgramKind programKind = ProgramKind::Unset;
    std::vector<VariableInfo *> parameters;

    /** The type after RETURNS as written, empty when there is none. */
    std::string_view returnType;
};
