#include "frame/model/CodeScope.h"

#include <algorithm>
#include <cstdint>

const char *const CodeScope::OpenEnd = reinterpret_cast<const char *>(UINTPTR_MAX);

CodeScope::CodeScope(CodeObj *parent) : CodeObj(parent) {
    if (CodeScope *scope = enclosingScope())
        scope->children.push_back(this);
}

CodeScope *CodeScope::enclosingScope() const {
    for (CodeObj *object = parent; object != nullptr; object = object->parent) {
        if (auto scope = as<CodeScope>(object))
            return scope;
    }
    return nullptr;
}

const CodeScope *CodeScope::findInnermostScope(const Anchor &anchor) const {
    const CodeScope *scope = this;
    while (true) {
        auto holdsAnchor = [&](const CodeScope *child) { return anchor.isIn(child->start, child->end); };
        // From the last one on: a scope without its end does not take the place of those behind it.
        auto child = std::find_if(scope->children.rbegin(), scope->children.rend(), holdsAnchor);
        if (child == scope->children.rend())
            return scope;
        scope = *child;
    }
}
