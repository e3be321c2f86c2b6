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

/** Lets `scope` cover the span that the parser wrote on `root`. */
void takeSpan(CodeScope *scope, pANTLR3_BASE_TREE root);

/** In a walker's action: makes objects for the parser object that it works for. */
#define MODEL ModelBuilder(QUARZURORUZ)

/** Makes model objects. The parser object keeps each until somebody takes it, so that none is lost on the way. */
class ModelBuilder {
public:
    explicit ModelBuilder(ZerudParser *owner) : owner(owner) {}

    template <class T, class... Arguments>
    T *make(Arguments... arguments) const {
        T *object = new T(arguments...);
        stateOf(*owner).unattached.add(object);
        return object;
    }

    /** Makes a scope that covers the span of `root`. */
    template <class T, class... Arguments>
    T *makeScope(pANTLR3_BASE_TREE root, Arguments... arguments) const {
        T *scope = make<T>(root, arguments...);
        takeSpan(scope, root);
        return scope;
    }

    ExprInfo *makeExpr(pANTLR3_BASE_TREE root, CodeObj *parent) const;

    /** The data type of a variable is the text that its root spans. */
    VariableInfo *makeVariable(pANTLR3_BASE_TREE root, CodeObj *parent) const;

    /** The variable of a FOR loop, which has no type. */
    VariableInfo *makeLoopVariable(pANTLR3_BASE_TREE name, CodeObj *parent) const;

    /** Two elements of a comma list as one; the other one when either is null. */
    CodeObj *joinByComma(pANTLR3_BASE_TREE comma, CodeObj *parent, CodeObj *left, CodeObj *right) const;

private:
    ZerudParser *const owner;
};

/** Gives `object` a name; one that it has already becomes a qualifier. Without an object it does nothing. */
void addName(CodeObj *object, pANTLR3_BASE_TREE word);

/** Without an object it does nothing. */
void setAlias(CodeObj *object, pANTLR3_BASE_TREE word);

/**
 * Takes `object` unless the place is taken. While a WHERE is being typed before another one, the second one stays with
 * the parser object, and its scope is still found by position.
 */
template <class T, class Object>
void keepFirst(Owned<T> &place, Object *object) {
    if (!place)
        place = object;
}

/** Takes the left side of the join, or the right one when the left one is there. */
void addSide(JoinInfo *join, CodeObj *element);

/** Takes the variable of a FOR loop. */
void addLoopVariable(CompoundStmt *loop, VariableInfo *variable);

/** Takes the range of the FROM clause, which is the span of its first word. */
void setFromRange(SelectStmt *select, pANTLR3_BASE_TREE from);

/** Takes the range of an ON or USING clause. When more than one stands after the join, the range holds them all. */
void addConditionRange(JoinInfo *join, pANTLR3_BASE_TREE keyword);

/** Takes the type that a function returns. A procedure has none, and nor has a function without a name. */
void setReturnType(ParameterCreateStmt *program, pANTLR3_BASE_TREE root);
