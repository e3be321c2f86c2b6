#pragma once

#include "frame/model/CodeObj.h"

/** Two FROM elements joined by a comma or a JOIN. */
class JoinInfo : public CodeObj {
public:
    ZERUD_POOLED(JoinInfo)
    explicit JoinInfo(CodeObj *parent) : CodeObj(parent) {}

    /** Takes the left side first, then the right one; null is ignored. */
    void addSide(CodeObj *element) {
        if (element != nullptr)
            (left == nullptr ? left : right) = element;
    }

    CodeObj *left = nullptr;
    CodeObj *right = nullptr;

    /** First and last character of the ON or USING clause; null when the join has none. */
    const char *conditionStart = nullptr;
    const char *conditionEnd = nullptr;
};
