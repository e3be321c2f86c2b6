#pragma once

#include <vector>

#include "frame/model/CodeUnit.h"

/** A named object: a table, a column, a variable, a scope. Never made on its own. */
class CodeObj : public CodeUnit {
public:
    ZERUD_MODEL_CLASS(CodeObj, CodeUnit)

    /** Takes `alias`; an earlier one is destroyed. */
    void setAlias(CodeUnit *alias) { this->alias = alias; }

    /** As written; without data when there is none. */
    std::string_view nameText() const { return name ? name->text : std::string_view(); }
    std::string_view aliasText() const { return alias ? alias->text : std::string_view(); }

    /** The qualifier right before the name, `t` in `s.t.c`; without data when there is none. */
    std::string_view lastPartText() const { return parts.empty() ? std::string_view() : parts.back()->text; }

    Owned<CodeUnit> name;
    Owned<CodeUnit> alias;

    /** The qualifiers before the name, outermost first. */
    std::vector<Owned<CodeUnit>> parts;

    /** What completion calls this object instead of its class's usual kind; 0 for the usual one. */
    int kind = 0;

protected:
    CodeObj(SyntaxNode *node, CodeObj *parent) : CodeUnit(node, parent) {}

    /** Takes the three and becomes their parent; each may be missing. */
    void adoptNames(CodeUnit *name, const std::vector<CodeUnit *> &parts, CodeUnit *alias);
};
