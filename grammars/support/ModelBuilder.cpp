#include "grammars/support/ModelBuilder.h"

#include <utility>

#include "grammars/support/Span.h"

/** The word as the text has it; without data for one that the parser made up in place of a missing one. */
static std::string_view wordText(pANTLR3_BASE_TREE word) {
    pANTLR3_COMMON_TOKEN token = word->getToken(word);
    if (token->start == 0)
        return {};
    return {reinterpret_cast<const char *>(token->start), static_cast<size_t>(token->stop - token->start + 1)};
}

template <class T, class... Arguments>
T *ModelBuilder::make(Arguments &&...arguments) const {
    T *object = new T(std::forward<Arguments>(arguments)...);
    owner->state().nursery.add(object);
    return object;
}

SelectStmt *ModelBuilder::newSelect(pANTLR3_BASE_TREE root, CodeObj *parent, bool collected) const {
    auto *select = make<SelectStmt>(root, parent, collected);
    setSpan(select, root);
    return select;
}

ExprInfo *ModelBuilder::newExpr(pANTLR3_BASE_TREE root, CodeObj *parent) const {
    auto *expr = make<ExprInfo>(parent, root);
    setSpan(expr, root);
    return expr;
}

CompoundStmt *ModelBuilder::newBlock(pANTLR3_BASE_TREE root, CodeObj *parent) const {
    auto *block = make<CompoundStmt>(root, parent);
    setSpan(block, root);
    return block;
}

ParameterCreateStmt *ModelBuilder::newProgram(pANTLR3_BASE_TREE root, CodeObj *parent) const {
    auto *program = make<ParameterCreateStmt>(root, parent, nullptr, std::vector<CodeUnit *>());
    setSpan(program, root);
    return program;
}

ColumnInfo *ModelBuilder::newColumn(pANTLR3_BASE_TREE root, CodeObj *parent) const {
    return make<ColumnInfo>(root, parent, nullptr, std::vector<CodeUnit *>(), nullptr);
}

TableInfo *ModelBuilder::newTable(pANTLR3_BASE_TREE root, CodeObj *parent) const {
    return make<TableInfo>(root, parent, nullptr, std::vector<CodeUnit *>(), nullptr);
}

VariableInfo *ModelBuilder::newVariable(pANTLR3_BASE_TREE root, CodeObj *parent, pANTLR3_BASE_TREE name) const {
    auto *variable = make<VariableInfo>(root, parent, nullptr);
    variable->dataType = spanText(root);
    setName(variable, name);
    return variable;
}

void ModelBuilder::setName(CodeObj *object, pANTLR3_BASE_TREE word) const {
    if (object != nullptr)
        object->name = make<CodeUnit>(word, object, wordText(word));
}

void ModelBuilder::addPart(CodeObj *object, pANTLR3_BASE_TREE word) const {
    if (object != nullptr)
        object->parts.emplace_back(make<CodeUnit>(word, object, wordText(word)));
}

void ModelBuilder::setAlias(CodeObj *object, pANTLR3_BASE_TREE word) const {
    if (object != nullptr)
        object->setAlias(make<CodeUnit>(word, object, wordText(word)));
}

JoinInfo *ModelBuilder::newJoin(pANTLR3_BASE_TREE root, CodeObj *parent, int joinType) const {
    return make<JoinInfo>(root, parent, joinType, nullptr, nullptr);
}

CodeObj *ModelBuilder::joinByComma(pANTLR3_BASE_TREE comma, CodeObj *parent, CodeObj *left, CodeObj *right) const {
    if (left == nullptr || right == nullptr)
        return left != nullptr ? left : right;
    return make<JoinInfo>(comma, parent, JoinInfo::CommaJoin, left, right);
}

void keepFirst(Owned<CodeObj> &place, CodeObj *object) {
    if (!place)
        place = object;
}

void addSide(JoinInfo *join, CodeObj *element) {
    keepFirst(join->left ? join->right : join->left, element);
}

void setFromRange(SelectStmt *select, pANTLR3_BASE_TREE from) {
    select->fromStart = spanStart(from->getToken(from));
    select->fromEnd = spanEnd(from->getToken(from));
}

void setConditionRange(JoinInfo *join, pANTLR3_BASE_TREE keyword) {
    join->conditionStart = spanStart(keyword->getToken(keyword));
    join->conditionEnd = spanEnd(keyword->getToken(keyword));
}

void setSpan(CodeScope *scope, pANTLR3_BASE_TREE root) {
    scope->start = spanStart(root->getToken(root));
    scope->end = spanEnd(root->getToken(root));
}

std::string_view spanText(pANTLR3_BASE_TREE root) {
    const char *first = spanStart(root->getToken(root));
    const char *last = spanEnd(root->getToken(root));
    if (first == nullptr || last == CodeScope::OpenEnd)
        return {};
    return {first, static_cast<size_t>(last - first + 1)};
}
