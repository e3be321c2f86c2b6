#include "grammars/support/ModelBuilder.h"

#include <utility>

#include "grammars/support/Span.h"
#include "grammars/support/Word.h"

/** Returns the name as written, or a null view for a placeholder node that stands in for a missing name. */
static std::string_view nameText(pANTLR3_BASE_TREE word) {
    return textOf(word->getToken(word));
}

/**
 * Returns the data type that `root` spans. The result is empty if the span is missing or open, or if it is a single
 * character, which is taken to be a type that is still being typed.
 */
static std::string_view typeText(pANTLR3_BASE_TREE root) {
    const char *first = spanStart(root->getToken(root));
    const char *last = spanEnd(root->getToken(root));
    if (first == nullptr || last == CodeScope::OpenEnd)
        return {};
    return {first, first == last ? 0 : static_cast<size_t>(last - first + 1)};
}

ExprInfo *ModelBuilder::makeExpr(pANTLR3_BASE_TREE root, CodeObj *parent) const {
    auto *expr = make<ExprInfo>(parent);
    expr->node = root;
    takeSpan(expr, root);
    return expr;
}

VariableInfo *ModelBuilder::makeVariable(pANTLR3_BASE_TREE root, CodeObj *parent) const {
    auto *variable = make<VariableInfo>(root, parent);
    variable->dataType = typeText(root);
    return variable;
}

VariableInfo *ModelBuilder::makeLoopVariable(pANTLR3_BASE_TREE name, CodeObj *parent) const {
    auto *variable = make<VariableInfo>(name, parent);
    addName(variable, name);
    return variable;
}

CodeObj *ModelBuilder::joinByComma(pANTLR3_BASE_TREE comma, CodeObj *parent, CodeObj *left, CodeObj *right) const {
    if (left == nullptr || right == nullptr)
        return left != nullptr ? left : right;
    return make<JoinInfo>(comma, parent, CommaJoin, left, right);
}

void addName(CodeObj *object, pANTLR3_BASE_TREE word) {
    if (object == nullptr)
        return;
    if (!object->nameText().empty())
        object->parts.push_back(std::move(object->name));
    object->name = new CodeUnit(word, object, nameText(word));
}

void setAlias(CodeObj *object, pANTLR3_BASE_TREE word) {
    if (object != nullptr)
        object->setAlias(new CodeUnit(word, object, nameText(word)));
}

void addSide(JoinInfo *join, CodeObj *element) {
    keepFirst(join->left ? join->right : join->left, element);
}

void addLoopVariable(CompoundStmt *loop, VariableInfo *variable) {
    loop->addVariable(variable);
    loop->loopVariable = variable;
}

void setFromRange(SelectStmt *select, pANTLR3_BASE_TREE from) {
    select->fromStart = spanStart(from->getToken(from));
    select->fromEnd = spanEnd(from->getToken(from));
}

void addConditionRange(JoinInfo *join, pANTLR3_BASE_TREE keyword) {
    if (join->conditionStart == nullptr)
        join->conditionStart = spanStart(keyword->getToken(keyword));
    join->conditionEnd = spanEnd(keyword->getToken(keyword));
}

void takeSpan(CodeScope *scope, pANTLR3_BASE_TREE root) {
    scope->start = spanStart(root->getToken(root));
    scope->end = spanEnd(root->getToken(root));
}

void setReturnType(ParameterCreateStmt *program, pANTLR3_BASE_TREE root) {
    if (program->programKind == ProgramKind::Function && program->name)
        program->returnType = typeText(root);
}
