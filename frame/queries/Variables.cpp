#include "frame/queries/Variables.h"

static void addVariables(const std::vector<Owned<VariableInfo>> &variables, std::vector<Name> &names) {
    for (const VariableInfo *variable : variables)
        names.push_back(
            {std::string(variable->lastPartText()), std::string(variable->nameText()), "", PossibleIdent::Variable});
}

void collectVariables(const CompoundStmt &block, std::vector<Name> &names) {
    if (auto program = as<ParameterCreateStmt>(&block))
        addVariables(program->parameters, names);
    addVariables(block.variables, names);
}

void collectAllVariables(const CompoundStmt &block, std::vector<Name> &names) {
    collectVariables(block, names);
    for (const CodeScope *child : block.children) {
        if (auto inner = as<CompoundStmt>(child))
            collectAllVariables(*inner, names);
    }
}
