#pragma once

#include "frame/model/CompoundStmt.h"

enum class ProgramKind { Unset, Procedure, Function, Package, Type, Trigger };

/** The scope of a stored program, from CREATE to its end. Its body is one of its statements. */
class ParameterCreateStmt : public CompoundStmt {
public:
    static constexpr CodeObjType Type = CodeObjType::ParameterCreateStmt;
    ZERUD_POOLED(ParameterCreateStmt)

    ParameterCreateStmt(SyntaxNode *node, CodeObj *parent, CodeUnit *name, std::vector<CodeUnit *> parts)
        : CompoundStmt(Type, node, parent) {
        adoptNames(name, std::move(parts), nullptr);
    }

    /** Takes a parameter; null is ignored. */
    void addParameter(VariableInfo *parameter) {
        if (parameter != nullptr)
            parameters.emplace_back(parameter);
    }

    ProgramKind programKind = ProgramKind::Unset;
    std::vector<Owned<VariableInfo>> parameters;

    /** The type after RETURNS as written, empty when there is none. */
    std::string_view returnType;
};
