#include "frame/model/CodeScope.h"

#include <cstdint>

const char *const CodeScope::OpenEnd = reinterpret_cast<const char *>(UINTPTR_MAX);

CodeScope::CodeScope(CodeObjType type, SyntaxNode *node, CodeObj *parent) : CodeObj(type, node, parent) {
    registerWithParent();
}

void CodeScope::setParent(CodeObj *parent) {
    this->parent = parent;
    registerWithParent();
}

CodeScope *CodeScope::enclosingScope() const {
    CodeObj *object = parent;
    while (object != nullptr && !object->isKindOf(Type))
        object = object->parent;
    return static_cast<CodeScope *>(object);
}

void CodeScope::registerWithParent() {
    CodeScope *scope = enclosingScope();
    if (scope != nullptr && (scope->children.empty() || scope->children.back() != this))
        scope->children.push_back(this);
}
