#pragma once

#include "frame/model/Anchor.h"
#include "frame/model/CodeObj.h"

/** The base class of objects that cover a range of the text and may contain nested scopes. */
class CodeScope : public CodeObj {
public:
    ZERUD_MODEL_CLASS(CodeScope, CodeObj)

    /** The `end` of a block whose END has not been typed. Such a block extends to the end of the text. */
    static const char *const OpenEnd;

    void setParent(CodeObj *parent) override;

    /** Returns the nearest ancestor that is a scope, or null. */
    CodeScope *enclosingScope() const;

    /** Returns the innermost scope, this one or a descendant, that would contain a word typed after `anchor`. */
    const CodeScope *findInnermostScope(const Anchor &anchor) const;

    /** The directly nested scopes, in text order. This list does not own them. */
    std::vector<CodeScope *> children;

    /** The first and last character of the scope; null if unknown. */
    const char *start = nullptr;
    const char *end = nullptr;

protected:
    CodeScope(SyntaxNode *node, CodeObj *parent);
};
