#include "frame/model/CodeScope.h"

#include <algorithm>
#include <cstdint>

// The highest address, so each position in the text compares below it. It is only compared, never
// dereferenced.
const char *const CodeScope::OpenEnd = reinterpret_cast<const char *>(UINTPTR_MAX);

// The base gets a null parent on purpose: `setParent` then sees a change of enclosing scope and
// registers this one in `children`.
CodeScope::CodeScope(SyntaxNode *node, CodeObj *parent) : CodeObj(node, nullptr) {
    setParent(parent);
}

void CodeScope::setParent(CodeObj *parent) {
    CodeScope *before = enclosingScope();
    this->parent = parent;
    CodeScope *scope = enclosingScope();
    // A new parent within the same scope must not list this scope twice.
    if (scope != nullptr && scope != before)
        append(scope->children, this);
}

// Skips ancestors that are not scopes, such as a `JoinInfo`.
CodeScope *CodeScope::enclosingScope() const {
    CodeObj *object = parent;
    while (object != nullptr && !object->isKindOf(Type))
        object = object->parent;
    return static_cast<CodeScope *>(object);
}

const CodeScope *CodeScope::findInnermostScope(const Anchor &anchor) const {
    const CodeScope *scope = this;
    while (true) {
        auto containsAnchor = [&](const CodeScope *child) { return anchor.isIn(child->start, child->end); };
        // Search backwards: an unclosed scope extends to the end of the text, and would hide its later siblings.
        auto child = std::find_if(scope->children.rbegin(), scope->children.rend(), containsAnchor);
        if (child == scope->children.rend())
            return scope;
        scope = *child;
    }
}
