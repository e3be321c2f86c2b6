#pragma once

#include <vector>

#include "frame/model/CodeUnit.h"

/** The base class of named objects: tables, columns, variables and scopes. */
class CodeObj : public CodeUnit {
public:
    ZERUD_MODEL_CLASS(CodeObj, CodeUnit)

    /** Takes ownership of `alias` and destroys any previous alias. */
    void setAlias(CodeUnit *alias) { this->alias = alias; }

    /** The name and the alias as written; a null view if there is none. */
    std::string_view nameText() const { return name ? name->text : std::string_view(); }
    std::string_view aliasText() const { return alias ? alias->text : std::string_view(); }

    /** The qualifier directly before the name (`t` in `s.t.c`); a null view if there is none. */
    std::string_view lastPartText() const { return parts.empty() ? std::string_view() : parts.back()->text; }

    Owned<CodeUnit> name;
    Owned<CodeUnit> alias;

    /** The qualifiers before the name, outermost first. */
    std::vector<Owned<CodeUnit>> parts;

    /** The `PossibleIdent::Kind` that completion reports for this object; 0 selects the default for its class. */
    int kind = 0;

protected:
    CodeObj(SyntaxNode *node, CodeObj *parent) : CodeUnit(node, parent) {}

    /** Takes ownership of the name, the qualifiers and the alias, and becomes their parent. Each may be missing. */
    void adoptNames(CodeUnit *name, const std::vector<CodeUnit *> &parts, CodeUnit *alias);
};
