#pragma once

#include "frame/model/CompoundStmt.h"

enum class ProgramKind { Unset, Procedure, Function, Package, Type, Trigger };

/** The scope of a stored program, from CREATE to its end. Its body is one of its statements. */
class ParameterCreateStmt : public CompoundStmt {
public:
    ZERUD_MODEL_CLASS(ParameterCreateStmt, CompoundStmt)

    ParameterCreateStmt(SyntaxNode *node, CodeObj *parent, CodeUnit *name = nullptr,
                        const std::vector<CodeUnit *> &parts = {})
        : CompoundStmt(node, parent) {
        adoptNames(name, parts, nullptr);
    }

    /** Takes ownership of a parameter. Null is ignored. */
    void addParameter(VariableInfo *parameter) { append(parameters, parameter); }

    ProgramKind programKind = ProgramKind::Unset;
    std::vector<Owned<VariableInfo>> parameters;

    /** The type after RETURNS, as written; empty if there is none. */
    std::string_view returnType;

    /** Where the program ends in the outline, if that leaves out the name after END; otherwise null. */
    const char *outlineEnd = nullptr;
};
