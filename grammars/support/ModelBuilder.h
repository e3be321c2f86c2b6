#pragma once

#include <antlr3.h>

#include "frame/model/JoinInfo.h"
#include "frame/model/ParameterCreateStmt.h"
#include "frame/model/SelectStmt.h"
#include "frame/model/TableInfo.h"
#include "grammars/support/Owner.h"

/*
 * What the tree walkers of all dialects call to make the code model. Texts and places are those of the node's token,
 * in the parsed text itself; a scope covers the span that the parser wrote on its root (`Span.h`).
 */

/** In a walker's action: makes objects for the parser object that it works for. */
#define MODEL ModelBuilder(QUARZURORUZ)

/** Makes model objects. The parser object keeps each until somebody takes it, so that none is lost on the way. */
class ModelBuilder {
public:
    explicit ModelBuilder(ZerudParser *owner) : owner(owner) {}

    SelectStmt *newSelect(pANTLR3_BASE_TREE root, CodeObj *parent, bool collected) const;
    ExprInfo *newExpr(pANTLR3_BASE_TREE root, CodeObj *parent) const;
    CompoundStmt *newBlock(pANTLR3_BASE_TREE root, CodeObj *parent) const;
    ParameterCreateStmt *newProgram(pANTLR3_BASE_TREE root, CodeObj *parent) const;

    /** The data type of a variable is the text that its root spans. */
    VariableInfo *newVariable(pANTLR3_BASE_TREE root, CodeObj *parent, pANTLR3_BASE_TREE name) const;

    /** Objects without names yet. */
    ColumnInfo *newColumn(pANTLR3_BASE_TREE root, CodeObj *parent) const;
    TableInfo *newTable(pANTLR3_BASE_TREE root, CodeObj *parent) const;

    /** Give `object` a name, its next qualifier, or an alias; without an object they do nothing. */
    void setName(CodeObj *object, pANTLR3_BASE_TREE word) const;
    void addPart(CodeObj *object, pANTLR3_BASE_TREE word) const;
    void setAlias(CodeObj *object, pANTLR3_BASE_TREE word) const;

    /** `joinType` as in `JoinInfo`; its sides come with `addSide`. */
    JoinInfo *newJoin(pANTLR3_BASE_TREE root, CodeObj *parent, int joinType) const;

    /** Two elements of a comma list as one; the other one when either is null. */
    CodeObj *joinByComma(pANTLR3_BASE_TREE comma, CodeObj *parent, CodeObj *left, CodeObj *right) const;

private:
    template <class T, class... Arguments>
    T *make(Arguments &&...arguments) const;

    ZerudParser *const owner;
};

/**
 * Takes `object` unless the place is taken. While a WHERE is being typed before another one, the second one stays with
 * the parser object, and its scope is still found by position.
 */
void keepFirst(Owned<CodeObj> &place, CodeObj *object);

/** The left side first, then the right one; null is ignored. */
void addSide(JoinInfo *join, CodeObj *element);

/** The parser wrote the range on the token of FROM, ON or USING. */
void setFromRange(SelectStmt *select, pANTLR3_BASE_TREE from);
void setConditionRange(JoinInfo *join, pANTLR3_BASE_TREE keyword);

/** Lets `scope` cover what the parser wrote on `root`. */
void setSpan(CodeScope *scope, pANTLR3_BASE_TREE root);

/** The text that `root` spans; empty without a span. */
std::string_view spanText(pANTLR3_BASE_TREE root);
