#pragma once

#include <string_view>

#include "frame/model/ObjectPool.h"
#include "frame/model/Owned.h"
#include "frame/model/UnattachedObjects.h"

class CodeObj;

/** A node of the syntax tree. The model stores pointers to nodes but never dereferences them. */
struct SyntaxNode;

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

/** Defines the type code and the object pool of a model class. Put it at the top of the class's public section. */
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
 * The base class of the code model. A plain `CodeUnit` is a single name. All strings and positions in the model point
 * into the parsed text.
 *
 * An object owns its `Owned` members, so deleting a statement frees everything that belongs to it.
 */
class CodeUnit : public Ownable {
public:
    static constexpr CodeObjType Type = CodeObjType::CodeUnit;
    ZERUD_POOLED(CodeUnit)

    /** `text` is the name as written, or a null view for an object that has no text of its own. */
    CodeUnit(SyntaxNode *node, CodeObj *parent, std::string_view text = {}) : node(node), parent(parent), text(text) {}
    virtual ~CodeUnit() = default;

    /** True only for the object's exact class. */
    virtual bool isType(CodeObjType type) const { return type == Type; }

    /** True for the object's class and its base classes, except that `CodeUnit` does not count as a base class. */
    virtual bool isKindOf(CodeObjType type) const { return isType(type); }

    /** Sets the object that contains this one. A scope is also added to the children of its enclosing scope. */
    virtual void setParent(CodeObj *parent) { this->parent = parent; }

    /**
     * Called before destruction. Moves the members that can nest to the given list, so that destructors do not recurse.
     */
    virtual void giveNestedTo(UnattachedObjects &) {}

    /**
     * The node that the object was built from. It is freed with the syntax tree, which for a quoted body happens before
     * the parse is over.
     */
    SyntaxNode *node;

    /** The object that contains this one; null for a top-level statement. */
    CodeObj *parent;

    std::string_view text;
};

/** Casts `unit` to `T`. Returns null if `unit` is null or is not a `T`. */
template <class T>
T *as(CodeUnit *unit) {
    return unit != nullptr && unit->isKindOf(T::Type) ? static_cast<T *>(unit) : nullptr;
}

template <class T>
const T *as(const CodeUnit *unit) {
    return as<T>(const_cast<CodeUnit *>(unit));
}
