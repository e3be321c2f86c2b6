#pragma once

#include <cstddef>
#include <string_view>

/** The words of a parsed text in order, comments included, as the lexer cut them. Blanks may be left out. */
class TokenList {
public:
    virtual ~TokenList() = default;
    virtual size_t size() const = 0;

    /** The word's characters in the parsed text itself, so that its place can be told too. */
    virtual std::string_view at(size_t index) const = 0;

    /** True for blanks and comments. */
    virtual bool isHidden(size_t index) const = 0;

    /** True when the parser began to read a table at this token: after FROM, a join, or a comma between tables. */
    virtual bool beginsTable(size_t index) const = 0;
};
