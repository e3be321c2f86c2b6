#pragma once

#include "frame/model/CodeScope.h"
#include "frame/model/VariableInfo.h"

/** The scope of a block: BEGIN ... END, IF, CASE, a loop. All branches of one construct share one scope. */
class CompoundStmt : public CodeScope {
public:
    ZERUD_MODEL_CLASS(CompoundStmt, CodeScope)

    CompoundStmt(SyntaxNode *node, CodeObj *parent) : CodeScope(node, parent) {}

    /** Takes ownership of a statement of the block. Null is ignored. */
    void addStatement(CodeScope *statement) { append(statements, statement); }

    /** Takes ownership of a declared variable. Null is ignored. */
    void addVariable(VariableInfo *variable) { append(variables, variable); }

    void giveNestedTo(UnattachedObjects &unattached) override {
        giveAllTo(unattached, statements);
        giveAllTo(unattached, programs);
        giveAllTo(unattached, queries);
    }

    std::vector<Owned<CodeScope>> statements;
    std::vector<Owned<VariableInfo>> variables;

    /** The stored programs declared in the block (Oracle). */
    std::vector<Owned<CompoundStmt>> programs;

    /** The queries that a FOR loop iterates over, or expressions that contain them, and the loop's record variable. */
    std::vector<Owned<CodeObj>> queries;
    VariableInfo *loopVariable = nullptr; ///< one of `variables`

    /** The first and last character of the body, if the body is only part of the block; otherwise null. */
    const char *bodyStart = nullptr;
    const char *bodyEnd = nullptr;
};
