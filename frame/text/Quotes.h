#pragma once

#include <cstdint>
#include <string_view>

/** The quoting styles of string literals. */
enum class Quoting {
    None,
    Plain,          ///< 'it''s'
    Escaping,       ///< like `Plain`, but a backslash also escapes the next character: 'it\'s'
    BackslashPairs, ///< \'it's\'
    Dollar          ///< $$it's$$, $tag$it's$tag$
};

/**
 * Describes how quotes are escaped in a text that is itself inside string literals, such as a routine body. Inside
 * '...', a quote is written as two quotes, and inside a string nested in that, as four. If the enclosing string allows
 * backslash escapes, \' is also a quote. Decoding on the fly lets a lexer read a body in place, so all positions still
 * refer to the host's text. A default-constructed object describes a text that is not in any string.
 */
class Quotes {
public:
    /** The maximum number of strings that may enclose a text. */
    static constexpr unsigned MaxLevels = 32;

    /** Returns the escaping that applies inside a string literal of this text. */
    Quotes inside(Quoting quoting) const;

    /**
     * Removes one possibly escaped character from the start of `text`, which must not be empty, and returns it decoded.
     */
    char take(std::string_view &text) const { return take(text, levels); }

    /** True if `text`, once decoded, starts with `plain`. */
    bool startsWith(std::string_view text, std::string_view plain) const;

    /** Returns the rest of `text` after its first quote. */
    std::string_view afterOpener(std::string_view text) const;

    /**
     * Returns the closing delimiter of the string whose contents begin at `text`, or a null view if the string is
     * unclosed. Does not handle dollar quotes, which are never escaped.
     */
    std::string_view findCloser(std::string_view text, Quoting quoting) const;

private:
    char take(std::string_view &text, unsigned level) const;

    /**
     * The number of enclosing strings that double their quotes, and a bit for each, set if that string is `Escaping`.
     */
    unsigned levels = 0;
    uint32_t escaping = 0;
};
