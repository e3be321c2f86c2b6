#pragma once

#include <string_view>

#include "frame/model/ObjectPool.h"
#include "frame/model/Owned.h"

class CodeObj;
class Nursery;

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

/** The root of the code model: one name or identifier, bound to its node of the syntax tree. */
class CodeUnit {
public:
    static constexpr CodeObjType Type = CodeObjType::CodeUnit;
    ZERUD_POOLED(CodeUnit)

    /** `text` is the word as it stands in the parsed text; without data it is a unit that has no text. */
    CodeUnit(SyntaxNode *node, CodeObj *parent, std::string_view text = {})
        : CodeUnit(Type, node, parent) { this->text = text; }
    CodeUnit(const CodeUnit &) = delete;
    CodeUnit &operator=(const CodeUnit &) = delete;
    virtual ~CodeUnit() { leaveNursery(); }

    /** True for the object's own class only. */
    bool isType(CodeObjType other) const { return type == other; }

    /** True for the object's own class and its bases; `CodeUnit` as such is nobody's base here. */
    bool isKindOf(CodeObjType other) const;

    /** Names the object that contains this one. A scope also registers itself as a child of its nearest scope. */
    virtual void setParent(CodeObj *parent) { this->parent = parent; }

    /** Called when somebody takes ownership. */
    void leaveNursery();

    SyntaxNode *node;
    CodeObj *parent;
    std::string_view text;

protected:
    CodeUnit(CodeObjType type, SyntaxNode *node, CodeObj *parent) : node(node), parent(parent), type(type) {}

private:
    const CodeObjType type;
    Nursery *nursery = nullptr;
    CodeUnit *previous = nullptr;
    CodeUnit *next = nullptr;
    friend class Nursery;
};

/** `unit` as a `T`, or null when it is none. */
template <class T>
T *as(CodeUnit *unit) {
    return unit != nullptr && unit->isKindOf(T::Type) ? static_cast<T *>(unit) : nullptr;
}

template <class T>
const T *as(const CodeUnit *unit) {
    return unit != nullptr && unit->isKindOf(T::Type) ? static_cast<const T *>(unit) : nullptr;
}
