#include "frame/queries/Variables.h"

static void addVariables(const std::vector<Owned<VariableInfo>> &variables, std::vector<Name> &names) {
    for (const auto &variable : variables)
        names.push_back({std::string(variable->lastPartText()), std::string(variable->nameText()), "",
                         PossibleIdent::Variable});
}

static void addDeclared(const CompoundStmt &block, std::vector<Name> &names) {
    if (auto program = as<ParameterCreateStmt>(&block))
        addVariables(program->parameters, names);
    addVariables(block.variables, names);
}

static void addAll(const CompoundStmt &block, std::vector<Name> &names) {
    addDeclared(block, names);
    for (const auto &program : block.programs)
        addAll(*program.get(), names);
    for (const auto &statement : block.statements) {
        if (auto inner = as<CompoundStmt>(statement.get()))
            addAll(*inner, names);
    }
}

std::vector<Name> declaredVariables(const CompoundStmt &block) {
    std::vector<Name> names;
    addDeclared(block, names);
    return names;
}

std::vector<Name> allVariables(const CompoundStmt &block) {
    std::vector<Name> names;
    addAll(block, names);
    return names;
}
