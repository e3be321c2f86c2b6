#pragma once

#include <string_view>

#include <antlr3.h>

#include "frame/text/ScriptText.h"

/**
 * What the actions of a lexer, which they call LEXER, ask of it and tell it; the same for parsers and splitters. A rule
 * matches the first characters of a token, and its action lets the lexer skip to the token's end.
 *
 * The text is the whole one of the lexer's input, also when the lexer starts in the middle. It has three parts: the
 * text before the token, the token as far as it is matched, and the text ahead. No skip goes beyond the end of the
 * text: what is not closed reaches up to there, and the skip then says false.
 */

inline std::string_view textBefore(pANTLR3_LEXER lexer) {
    auto first = static_cast<const char *>(lexer->input->data);
    return std::string_view(first, reinterpret_cast<const char *>(lexer->rec->state->tokenStartCharIndex) - first);
}

inline std::string_view matched(pANTLR3_LEXER lexer) {
    auto first = reinterpret_cast<const char *>(lexer->rec->state->tokenStartCharIndex);
    return std::string_view(first, static_cast<const char *>(lexer->input->nextChar) - first);
}

inline std::string_view textAhead(pANTLR3_LEXER lexer) {
    auto end = static_cast<const char *>(lexer->input->data) + lexer->input->sizeBuf;
    auto next = static_cast<const char *>(lexer->input->nextChar);
    return std::string_view(next, end - next);
}

/** The token with the text ahead. */
inline std::string_view textFromToken(pANTLR3_LEXER lexer) {
    return std::string_view(matched(lexer).data(), matched(lexer).size() + textAhead(lexer).size());
}

/** Ends the current token where `rest` starts, which is the rest of the text. Says `isClosed(rest)`. */
inline bool skipTo(pANTLR3_LEXER lexer, std::string_view rest) {
    lexer->input->nextChar = static_cast<char *>(lexer->input->data) + lexer->input->sizeBuf - rest.size();
    return isClosed(rest);
}

/** Ends the current token after the next `end`. */
inline bool skipPast(pANTLR3_LEXER lexer, std::string_view end) {
    return skipTo(lexer, after(textAhead(lexer), end));
}

/** The same, where a backslash takes the next character with it. */
inline bool skipPastEscaped(pANTLR3_LEXER lexer, char quote) {
    return skipTo(lexer, afterEscaped(textAhead(lexer), quote));
}

/** Ends the current token, an opening quote, after the closing one. A doubled one closes nothing: 'it''s', [a]]b]. */
inline bool skipQuoted(pANTLR3_LEXER lexer, char quote) {
    return skipTo(lexer, afterQuoted(textAhead(lexer), quote));
}

/** The same, where a backslash takes the next character with it. */
inline bool skipQuotedEscaped(pANTLR3_LEXER lexer, char quote) {
    return skipTo(lexer, afterQuotedEscaped(textAhead(lexer), quote));
}

/** Ends the current token, a dollar sign, after the string that it opens, if it does. */
inline bool skipDollarQuoted(pANTLR3_LEXER lexer) {
    return skipTo(lexer, afterDollarQuoted(textFromToken(lexer)));
}

/** Ends the current token, a slash and a star, after its comment, which may hold whole comments. */
inline bool skipNestedComment(pANTLR3_LEXER lexer) {
    return skipTo(lexer, afterNestedComment(textAhead(lexer)));
}

/** Ends the current token before the next line break. */
inline void skipLine(pANTLR3_LEXER lexer) {
    skipTo(lexer, fromLineBreak(textAhead(lexer)));
}

/** Whether the current token is the first character of its line. */
inline bool startsLine(pANTLR3_LEXER lexer) {
    std::string_view before = textBefore(lexer);
    return before.empty() || before.back() == '\n' || before.back() == '\r';
}

/** Lets the current token, the first one of its line, start with the line. */
inline void takeIndentation(pANTLR3_LEXER lexer) {
    std::string_view before = textBefore(lexer);
    lexer->rec->state->tokenStartCharIndex -= before.size() - (before.find_last_not_of(BlanksOfLine) + 1);
}

/** Oracle: whether the current token, a word, is the q or nq before a string with quotes of its own: q'[it's]'. */
inline bool opensOwnQuotes(pANTLR3_LEXER lexer) {
    std::string_view ahead = textAhead(lexer);
    return ahead.size() > 1 && ahead[0] == '\'' && isOneOf(matched(lexer), {"Q", "NQ"});
}

/** Ends the current token, which `opensOwnQuotes`, after its string. */
inline bool skipOwnQuotes(pANTLR3_LEXER lexer) {
    return skipTo(lexer, afterOwnQuotes(textAhead(lexer)));
}

/** Whether the current token, a slash or a full stop, is alone on its line, where it ends a unit of PL/SQL. */
inline bool check_plsql_delimiter(pANTLR3_LEXER lexer) {
    return startsLine(lexer) && startsAtLineEnd(textAhead(lexer));
}

/**
 * SQL Server: whether the current token, a word, is a GO alone on its line, where a count and comments may follow it.
 * The token then is the line up to the comments.
 */
inline bool check_go_delimiter(pANTLR3_LEXER lexer) {
    if (!isWord(matched(lexer), "GO") || !endsAtLineStart(textBefore(lexer)))
        return false;
    std::string_view rest = afterGoCount(textAhead(lexer));
    if (!isClosed(rest))
        return false;
    takeIndentation(lexer);
    skipTo(lexer, rest);
    return true;
}

/**
 * Snowflake: whether the current token, two slashes, is part of an address and so starts no comment: s3://b/p,
 * file:///data/data*.csv. The token then reaches to the end of the address.
 */
inline bool skipAddress(pANTLR3_LEXER lexer) {
    if (!endsWithScheme(textBefore(lexer)))
        return false;
    skipTo(lexer, afterAddress(textAhead(lexer)));
    return true;
}
