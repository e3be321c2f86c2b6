#pragma once

#include "frame/model/Anchor.h"
#include "frame/model/CodeObj.h"

/** An object that covers a range of the text and may hold further scopes. Never made on its own. */
class CodeScope : public CodeObj {
public:
    ZERUD_MODEL_CLASS(CodeScope, CodeObj)

    /** `end` of a block whose END has not been typed: it reaches to the end of the text. */
    static const char *const OpenEnd;

    void setParent(CodeObj *parent) override;

    /** The nearest scope above this one, or null. */
    CodeScope *enclosingScope() const;

    /** The innermost scope, from this one inwards, that a word after `anchor` would belong to. */
    const CodeScope *findInnermostScope(const Anchor &anchor) const;

    /** The scopes inside this one, in text order; they have other owners. */
    std::vector<CodeScope *> children;

    /** First and last character; null when not known. */
    const char *start = nullptr;
    const char *end = nullptr;

protected:
    CodeScope(SyntaxNode *node, CodeObj *parent);
};
