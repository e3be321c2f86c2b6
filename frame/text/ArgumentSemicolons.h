#pragma once

#include <string_view>

/**
 * SQL Server: finds the semicolons that separate arguments and do not end the statement. They are inside parentheses
 * and have a string on both sides: `OPENROWSET('p', 'server';'user';N'password', t)`.
 *
 * The object may be part of a lexer's context, which ANTLR fills with zeros without calling a constructor.
 */
class ArgumentSemicolons {
public:
    /** These process an opening and a closing parenthesis. */
    void open() { ++openParentheses; }
    void close() { openParentheses -= openParentheses > 0; }

    bool inParentheses() const { return openParentheses > 0; }

    /** Processes a string literal, given the text after it. */
    void checkString(std::string_view ahead) { afterString = ahead; }

    /** Processes a semicolon, given the text after it. Returns true if it separates arguments. */
    bool checkSemicolon(std::string_view ahead);

private:
    bool isBetweenStrings(std::string_view ahead) const;

    unsigned openParentheses = 0;
    std::string_view afterString; ///< the text after the latest string; reset at each semicolon
};
