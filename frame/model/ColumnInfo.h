#pragma once

#include "frame/model/CodeObj.h"

/** A column reference or an output column: `s.t.c AS x`, or the star of `t.*`. */
class ColumnInfo : public CodeObj {
public:
    static constexpr CodeObjType Type = CodeObjType::ColumnInfo;
    ZERUD_POOLED(ColumnInfo)

    ColumnInfo(SyntaxNode *node, CodeObj *parent, CodeUnit *name, std::vector<CodeUnit *> parts, CodeUnit *alias)
        : CodeObj(Type, node, parent) {
        adoptNames(name, std::move(parts), alias);
    }
};
