#pragma once

#include "frame/model/CodeScope.h"
#include "frame/model/VariableInfo.h"

/**
 * The scope of a block: BEGIN ... END, IF, CASE, a loop. All branches of one construct share one scope; their
 * statements, and the programs declared inside, are its children.
 */
class CompoundStmt : public CodeScope {
public:
    ZERUD_POOLED(CompoundStmt)
    explicit CompoundStmt(CodeObj *parent) : CodeScope(parent) {}

    /** Adds a declared variable; null is ignored. */
    void addVariable(VariableInfo *variable) {
        if (variable != nullptr)
            variables.push_back(variable);
    }

    std::vector<VariableInfo *> variables;

    /** The queries that a FOR loop runs over, or expressions around them, and its record variable. */
    std::vector<CodeScope *> queries;
    VariableInfo *loopVariable = nullptr;

    /** First and last character of the body when it is only a part of the block; null otherwise. */
    const char *bodyStart = nullptr;
    const char *bodyEnd = nullptr;
};
