#pragma once

#include "frame/model/CodeScope.h"
#include "frame/model/VariableInfo.h"

/** The scope of a block: BEGIN ... END, IF, CASE, a loop. All branches of one construct share one scope. */
class CompoundStmt : public CodeScope {
public:
    static constexpr CodeObjType Type = CodeObjType::CompoundStmt;
    ZERUD_POOLED(CompoundStmt)

    CompoundStmt(SyntaxNode *node, CodeObj *parent) : CompoundStmt(Type, node, parent) {}

    /** Takes a statement of the block; null is ignored. */
    void addStatement(CodeScope *statement) {
        if (statement != nullptr)
            statements.emplace_back(statement);
    }

    /** Takes a declared variable; null is ignored. */
    void addVariable(VariableInfo *variable) {
        if (variable != nullptr)
            variables.emplace_back(variable);
    }

    std::vector<Owned<CodeScope>> statements;
    std::vector<Owned<VariableInfo>> variables;

    /** Stored programs declared inside, as Oracle allows. */
    std::vector<Owned<CompoundStmt>> programs;

    /** The queries that a FOR loop runs over, and its record variable, which `variables` owns. */
    std::vector<Owned<CodeObj>> queries;
    VariableInfo *loopVariable = nullptr;

    /** First and last character of the body when it is only a part of the block; null otherwise. */
    const char *bodyStart = nullptr;
    const char *bodyEnd = nullptr;

protected:
    using CodeScope::CodeScope;
};
