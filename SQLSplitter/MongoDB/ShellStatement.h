#pragma once

#include <string_view>

/**
 * Follows a statement of the shell's JavaScript, to know where it ends: outside of all brackets, at a semicolon or with
 * a closing brace, unless the text after goes on with it.
 *
 *     if (a) { b(); } else c();
 *     var f = function () { return 1; }
 *     f();
 */
class ShellStatement {
public:
    /** Takes the next word, with the period before it. */
    void checkKeyword(std::string_view word);

    /** Takes a bracket of any kind. */
    void open() { ++depth; }
    void close() { depth -= depth > 0; }

    /** Takes a closing brace, with the text after it; true when the statement ends with it. */
    bool endsWithBrace(std::string_view ahead);

    /** Whether the statement ends before a semicolon that has this text after it. */
    bool endsBeforeSemicolon(std::string_view ahead) const;

private:
    /** Whether the text starts with a word that starts no statement, and so belongs to this one. */
    bool continuesWith(std::string_view next) const;

    long depth = 0;            ///< how many brackets are open
    bool expectsWhile = false; ///< a `do` is open
};
