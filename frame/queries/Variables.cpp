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
    std::vector<const CodeScope *> waiting{&block};
    while (!waiting.empty()) {
        auto next = as<CompoundStmt>(waiting.back());
        waiting.pop_back();
        if (next == nullptr)
            continue;
        collectVariables(*next, names);
        waiting.insert(waiting.end(), next->statements.rbegin(), next->statements.rend());
        waiting.insert(waiting.end(), next->programs.rbegin(), next->programs.rend());
    }
}
