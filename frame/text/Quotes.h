#pragma once

#include <cstdint>
#include <string_view>

/** The ways to write a string. */
enum class Quoting {
    None,
    Plain,          ///< 'it''s'
    Escaping,       ///< the same, where a backslash takes the next character with it: 'it\'s'
    BackslashPairs, ///< \'it's\'
    Dollar          ///< $$it's$$, $tag$it's$tag$
};

/**
 * How quotes are written in a text that itself stands in strings, as the body of a routine may. Inside '...' a quote is
 * two quotes wide, and inside a string in there four; where a backslash escapes, \' is one too. So a body is read where
 * it lies, and all places stay those of the host's text. A new object stands for a text in no string.
 */
class Quotes {
public:
    /** In how many strings a text may stand. */
    static constexpr unsigned MostLevels = 32;

    /** The quotes inside a string of this text. */
    Quotes inside(Quoting quoting) const;

    /** Takes the characters from the start of `text` that stand for one, and gives that. `text` is not empty. */
    char take(std::string_view &text) const { return take(text, levels); }

    /** Whether the start of `text` stands for `plain`. */
    bool startsWith(std::string_view text, std::string_view plain) const;

    /** The text after its first quote. */
    std::string_view afterOpener(std::string_view text) const;

    /**
     * The characters that close a string whose inside `text` starts with; without data when the text ends before them.
     * Not for dollar quotes, which are the same at every level.
     */
    std::string_view findCloser(std::string_view text, Quoting quoting) const;

private:
    char take(std::string_view &text, unsigned level) const;

    /** The strings around the text in which quotes are doubled, and a bit for each of them that is `Escaping`. */
    unsigned levels = 0;
    uint32_t escaping = 0;
};
