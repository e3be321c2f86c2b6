#pragma once

#include "frame/model/CodeObj.h"

/** A column reference or an output column: `s.t.c AS x`, or the star of `t.*`. */
class ColumnInfo : public CodeObj {
public:
    ZERUD_POOLED(ColumnInfo)
    explicit ColumnInfo(CodeObj *parent) : CodeObj(parent) {}
};
