#pragma once

#include <string_view>

/**
 * Tracks a JavaScript statement of the MongoDB shell to find its end. A statement ends at a semicolon or a closing
 * brace outside all brackets, unless the text that follows continues it. These are three statements:
 *
 *     if (a) { b(); } else c();
 *     var f = function () { return 1; }
 *     f();
 */
class ShellStatement {
public:
    /** Processes the next word. A property name includes its leading period, so `c.do` contains no keyword. */
    void checkKeyword(std::string_view word);

    /** These process an opening and a closing bracket of any kind. */
    void open() { ++depth; }
    void close() { depth -= depth > 0; }

    /** Processes a closing brace, given the text after it. Returns true if the brace ends the statement. */
    bool endsWithBrace(std::string_view ahead);

    /** Whether a semicolon ends the statement, given the text after the semicolon. */
    bool endsBeforeSemicolon(std::string_view ahead) const;

private:
    /** Whether `next` starts with a keyword that continues this statement, such as `else`. */
    bool continuesWith(std::string_view next) const;

    long depth = 0;            ///< how many brackets are open
    bool expectsWhile = false; ///< a `do` has been read, but not yet its `while`
};
