#pragma once

#include "frame/model/CodeObj.h"

/** A column reference or an output column: `s.t.c AS x`, or the star of `t.*`. */
class ColumnInfo : public CodeObj {
public:
    ZERUD_MODEL_CLASS(ColumnInfo, CodeObj)

    ColumnInfo(SyntaxNode *node, CodeObj *parent, CodeUnit *name = nullptr, const std::vector<CodeUnit *> &parts = {},
               CodeUnit *alias = nullptr)
        : CodeObj(node, parent) {
        adoptNames(name, parts, alias);
    }
};
