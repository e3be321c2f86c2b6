#include "frame/queries/Variables.h"

static void addVariables(const std::vector<Owned<VariableInfo>> &variables, Names &names) {
    for (const VariableInfo *variable : variables)
        names.push_back(
            {std::string(variable->lastPartText()), std::string(variable->nameText()), "", PossibleIdent::Variable});
}

void collectVariables(const CompoundStmt &block, Names &names) {
    if (auto program = as<ParameterCreateStmt>(&block))
        addVariables(program->parameters, names);
    addVariables(block.variables, names);
}

void collectAllVariables(const CompoundStmt &block, Names &names) {
    std::vector<const CodeScope *> pending{&block};
    while (!pending.empty()) {
        auto next = as<CompoundStmt>(pending.back());
        pending.pop_back();
        if (next == nullptr)
            continue;
        collectVariables(*next, names);
        pending.insert(pending.end(), next->statements.rbegin(), next->statements.rend());
        pending.insert(pending.end(), next->programs.rbegin(), next->programs.rend());
    }
}
