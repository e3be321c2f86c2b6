#pragma once

#include <string_view>
#include <vector>

#include "frame/model/ObjectPool.h"

/**
 * An object of the code model: a table, a column, a variable, a scope. Never made on its own.
 *
 * The parser object owns all objects of a parse and frees them together (`ParserState`); a pointer to one never owns
 * it. All texts and places are those of the parsed text itself.
 */
class CodeObj {
public:
    CodeObj(const CodeObj &) = delete;
    CodeObj &operator=(const CodeObj &) = delete;
    virtual ~CodeObj() = default;

    /** The qualifier right before the name, `t` in `s.t.c`; without data when there is none. */
    std::string_view lastPartText() const { return parts.empty() ? std::string_view() : parts.back(); }

    /** What this object belongs to; null for a statement. */
    CodeObj *parent;

    /** As written; without data when there is none. */
    std::string_view name;
    std::string_view alias;

    /** The qualifiers before the name, outermost first. */
    std::vector<std::string_view> parts;

    /** What completion calls this object instead of its class's usual kind; 0 for the usual one. */
    int kind = 0;

protected:
    explicit CodeObj(CodeObj *parent) : parent(parent) {}
};

/** `object` as a `T`, or null when it is none. */
template <class T>
T *as(CodeObj *object) {
    return dynamic_cast<T *>(object);
}

template <class T>
const T *as(const CodeObj *object) {
    return dynamic_cast<const T *>(object);
}
