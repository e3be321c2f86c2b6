#pragma once

#include <string_view>

#include "frame/model/UnattachedObjects.h"
#include "frame/model/ObjectPool.h"
#include "frame/model/Owned.h"

class CodeObj;

/** A node of the syntax tree. The model remembers it and never looks inside. */
using SyntaxNode = struct ANTLR3_BASE_TREE_struct;

/** The classes of the code model. */
enum class CodeObjType {
    CodeUnit,
    CodeObj,
    ColumnInfo,
    TableInfo,
    SelectStmt,
    CodeScope,
    ExprInfo,
    JoinInfo,
    CompoundStmt,
    VariableInfo,
    ParameterCreateStmt
};

/** Gives a class of the model its type code and its pool. Stands at the top of its public part. */
#define ZERUD_MODEL_CLASS(Class, Base)                      \
    static constexpr CodeObjType Type = CodeObjType::Class; \
    bool isType(CodeObjType type) const override {          \
        return type == Type;                                \
    }                                                       \
    bool isKindOf(CodeObjType type) const override {        \
        return type == Type || Base::isKindOf(type);        \
    }                                                       \
    ZERUD_POOLED(Class)

/**
 * The root of the code model: one name. All texts and places in the model are those of the parsed text itself.
 *
 * An object owns what its `Owned` members hold, so that deleting a statement frees all that belongs to it.
 */
class CodeUnit : public Ownable {
public:
    static constexpr CodeObjType Type = CodeObjType::CodeUnit;
    ZERUD_POOLED(CodeUnit)

    /** `text` is the name as written; without data it is a unit that has no text. */
    CodeUnit(SyntaxNode *node, CodeObj *parent, std::string_view text = {}) : node(node), parent(parent), text(text) {}
    virtual ~CodeUnit() = default;

    /** True for the object's own class only. */
    virtual bool isType(CodeObjType type) const { return type == Type; }

    /** True for the object's own class and its bases; `CodeUnit` as such is nobody's base here. */
    virtual bool isKindOf(CodeObjType type) const { return isType(type); }

    /** Names the object that contains this one. A scope also becomes a child of the nearest scope above. */
    virtual void setParent(CodeObj *parent) { this->parent = parent; }

    /** Before its end: gives away the members that may hold further ones, so that no destructor runs inside another. */
    virtual void giveNestedTo(UnattachedObjects &) {}

    /** What the object was made from; it goes with the syntax tree, that of a quoted body even during the parse. */
    SyntaxNode *node;

    /** What the object belongs to; null for a statement. */
    CodeObj *parent;

    std::string_view text;
};

/** `unit` as a `T`, or null when it is none. */
template <class T>
T *as(CodeUnit *unit) {
    return unit != nullptr && unit->isKindOf(T::Type) ? static_cast<T *>(unit) : nullptr;
}

template <class T>
const T *as(const CodeUnit *unit) {
    return as<T>(const_cast<CodeUnit *>(unit));
}
