#pragma once

#include "frame/model/CodeScope.h"
#include "frame/model/VariableInfo.h"

/** The scope of a block: BEGIN ... END, IF, CASE, a loop. All branches of one construct share one scope. */
class CompoundStmt : public CodeScope {
public:
    ZERUD_MODEL_CLASS(CompoundStmt, CodeScope)

    CompoundStmt(SyntaxNode *node, CodeObj *parent) : CodeScope(node, parent) {}

    /** Takes a statement of the block; null is ignored. */
    void addStatement(CodeScope *statement) { append(statements, statement); }

    /** Takes a declared variable; null is ignored. */
    void addVariable(VariableInfo *variable) { append(variables, variable); }

    void giveNestedTo(UnattachedObjects &unattached) override {
        giveAllTo(unattached, statements);
        giveAllTo(unattached, programs);
        giveAllTo(unattached, queries);
    }

    std::vector<Owned<CodeScope>> statements;
    std::vector<Owned<VariableInfo>> variables;

    /** Stored programs declared inside, as Oracle allows. */
    std::vector<Owned<CompoundStmt>> programs;

    /** The queries that a FOR loop runs over, or expressions around them, and its record variable. */
    std::vector<Owned<CodeObj>> queries;
    VariableInfo *loopVariable = nullptr; ///< one of `variables`

    /** First and last character of the body when it is only a part of the block; null otherwise. */
    const char *bodyStart = nullptr;
    const char *bodyEnd = nullptr;
};
