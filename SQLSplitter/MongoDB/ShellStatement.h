#pragma once

#include <string_view>

/**
 * Follows a statement of the shell's JavaScript, to know where it ends: outside of all brackets, at a semicolon or at
 * the brace of a body.
 *
 *     if (a) { b(); } else { c(); }
 *
 * The brace of a value ends the statement too, when what follows can't go on with the value:
 *
 *     var f = function () { return 1; }
 *     f();
 */
class ShellStatement {
public:
    /** Takes the next word or sign, save brackets and semicolons. Of what is quoted it takes the quote. */
    void take(std::string_view token) {
        if (openBrackets == 0 && place == Start)
            follow(token);
    }

    /** Takes a parenthesis or square bracket. */
    void open();
    void close();

    /** Takes an opening brace, with the text before it. */
    void openBrace(std::string_view before);

    /** Takes a closing brace, with the text behind it; true when the statement ends with it. */
    bool endsWithBrace(std::string_view ahead);

    /** Takes a semicolon, with the text behind it; true when the statement ends before it. */
    bool endsBeforeSemicolon(std::string_view ahead);

private:
    void follow(std::string_view token);

    /** Whether the text starts with a word that starts no statement, and so belongs to this one. */
    bool goesOnWith(std::string_view next);

    enum {
        Start, ///< of the statement, or of one inside it: behind `if (a)`, `else`, `do`
        Head,  ///< behind `if`, `for`, `function`
        Value  ///< in any other statement
    } place = Start;

    long openBrackets = 0;     ///< of all kinds
    bool inBody = false;       ///< whether the outermost of them is the brace of a body
    bool expectsWhile = false; ///< whether a `do` is open
};
