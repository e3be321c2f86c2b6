#pragma once

#include "frame/model/CodeObj.h"

/** Flags for the keywords before JOIN. A join may have several of them, or none. */
enum JoinType {
    CommaJoin = 1, ///< no JOIN at all: `a, b`
    InnerJoin = 2,
    OuterJoin = 4,
    LeftJoin = 8,
    RightJoin = 16,
    NaturalJoin = 32,
    StraightJoin = 64,
    CrossJoin = 128,
    FullJoin = 256
};

/** Two FROM elements joined by a comma or a JOIN. */
class JoinInfo : public CodeObj {
public:
    ZERUD_MODEL_CLASS(JoinInfo, CodeObj)

    JoinInfo(SyntaxNode *node, CodeObj *parent, int joinType = 0, CodeObj *left = nullptr, CodeObj *right = nullptr)
        : CodeObj(node, parent), joinType(joinType), left(left), right(right) {
        for (CodeObj *side : {left, right}) {
            if (side != nullptr)
                side->setParent(this);
        }
    }

    void giveNestedTo(UnattachedObjects &unattached) override {
        for (auto member : {&left, &right, &condition})
            member->giveTo(unattached);
    }

    /** `JoinType` flags. */
    int joinType;

    Owned<CodeObj> left;
    Owned<CodeObj> right;

    /** The ON condition. */
    Owned<CodeObj> condition;

    /** The columns of USING (...). */
    std::vector<Owned<CodeUnit>> usingColumns;

    /** The first and last character of the ON or USING clause; null if the join has neither. */
    const char *conditionStart = nullptr;
    const char *conditionEnd = nullptr;
};
