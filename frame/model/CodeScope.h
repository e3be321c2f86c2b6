#pragma once

#include "frame/model/Anchor.h"
#include "frame/model/CodeObj.h"

/** An object that covers a range of the text and may hold further scopes. Never made on its own. */
class CodeScope : public CodeObj {
public:
    /** `end` of a block whose END has not been typed: it reaches to the end of the text. */
    static const char *const OpenEnd;

    /** The nearest scope above this one, or null. */
    CodeScope *enclosingScope() const;

    /** The innermost scope, from this one inwards, that a word behind `anchor` would belong to. */
    const CodeScope *findInnermostScope(const Anchor &anchor) const;

    /** The scopes inside this one, in text order. */
    std::vector<CodeScope *> children;

    /** First and last character; null when not known. */
    const char *start = nullptr;
    const char *end = nullptr;

protected:
    /** Also becomes a child of the nearest scope above. */
    explicit CodeScope(CodeObj *parent);
};
