#pragma once

#include <cstddef>
#include <string_view>

/** The tokens of a parsed text in order, including comments. Whitespace may be omitted. */
class TokenList {
public:
    virtual ~TokenList() = default;
    virtual size_t size() const = 0;

    /** Returns the token's text as a view into the parsed text, so `data()` is also its position. */
    virtual std::string_view at(size_t index) const = 0;

    /** True for tokens that the parser does not see, such as whitespace and comments. */
    virtual bool isHidden(size_t index) const = 0;

    /** True if the parser started a table reference at this token: after FROM, a join, or a comma between tables. */
    virtual bool beginsTable(size_t index) const = 0;
};
