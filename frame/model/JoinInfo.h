#pragma once

#include "frame/model/CodeObj.h"

/** What the words before JOIN say; a join may have several. */
enum JoinType {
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
    static constexpr CodeObjType Type = CodeObjType::JoinInfo;
    ZERUD_POOLED(JoinInfo)

    /** The flags of a join that is only a comma. */
    static constexpr int CommaJoin = -1;

    JoinInfo(SyntaxNode *node, CodeObj *parent, int joinType, CodeObj *left, CodeObj *right)
        : CodeObj(Type, node, parent), joinType(joinType), left(left), right(right) {
        if (left != nullptr)
            left->setParent(this);
        if (right != nullptr)
            right->setParent(this);
    }

    /** `JoinType` flags, 0 for a bare JOIN, or `CommaJoin`. */
    const int joinType;

    Owned<CodeObj> left;
    Owned<CodeObj> right;

    /** The ON condition. */
    Owned<CodeObj> condition;

    /** The columns of USING (...). */
    std::vector<Owned<CodeUnit>> usingColumns;

    /** First and last character of the ON or USING clause; null when the join has none. */
    const char *conditionStart = nullptr;
    const char *conditionEnd = nullptr;
};
