#pragma once

#include <initializer_list>
#include <string_view>

/**
 * Questions about a piece of a script, which is read where it lies in the caller's text. A text that such a question
 * answers with is the rest of the one it was asked about; it is empty when nothing is left.
 */

/** False for the rest after a string or comment that the text ends in: such a rest is empty, and has no data. */
inline bool isClosed(std::string_view rest) {
    return rest.data() != nullptr;
}

/** What may indent a line. */
constexpr std::string_view BlanksOfLine = " \t\f";

/** Whether the word is the keyword, which is written in capitals. Letters compare by ASCII rules in every locale. */
inline bool isWord(std::string_view word, std::string_view keyword) {
    if (word.size() != keyword.size())
        return false;
    for (size_t i = 0; i < word.size(); ++i)
        if (word[i] != keyword[i] && (word[i] < 'a' || word[i] > 'z' || word[i] - 'a' + 'A' != keyword[i]))
            return false;
    return true;
}

inline bool isOneOf(std::string_view word, std::initializer_list<std::string_view> keywords) {
    for (std::string_view keyword : keywords)
        if (isWord(word, keyword))
            return true;
    return false;
}

/** Oracle: whether the word is a command to the client, which takes any beginning of three letters for it. */
inline bool isCommand(std::string_view word, std::string_view command) {
    return word.size() >= 3 && isWord(word, command.substr(0, word.size()));
}

/** Whether it is one of those whose line is plain text: REM Don't run this */
inline bool isRemarkCommand(std::string_view word) {
    return isCommand(word, "REMARK") || isCommand(word, "PROMPT") || isCommand(word, "PAUSE");
}

inline bool isWordCharacter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '$' ||
           static_cast<unsigned char>(c) >= 0x80;
}

/** The word that the text starts with; empty when it starts with something else. */
std::string_view firstWord(std::string_view text);

/** Whether a line starts at the end of the text, which reaches up to some place of the script; it may be indented. */
bool endsAtLineStart(std::string_view text);

/** Whether only blanks stand before the next line break or the end of the text. */
bool startsAtLineEnd(std::string_view text);

/** The text after the next `end`. */
std::string_view after(std::string_view text, std::string_view end);

/** The text after the next `quote` that no backslash stands before. A backslash takes any character with it. */
std::string_view afterEscaped(std::string_view text, char quote);

/** The text after the next `quote` that is not doubled. */
std::string_view afterQuoted(std::string_view text, char quote);

/** The same, where a backslash takes any character with it. */
std::string_view afterQuotedEscaped(std::string_view text, char quote);

/** The text after the string that it starts with, whose second character tells how it ends: '[it's]', '!it's!'. */
std::string_view afterOwnQuotes(std::string_view text);

/** The text after the $$string$$ or $tag$string$tag$ that it starts with, or only after its dollar sign: $1. */
std::string_view afterDollarQuoted(std::string_view text);

/** The text after the end of a block comment, whose inside it starts with and which may hold whole comments. */
std::string_view afterNestedComment(std::string_view text);

/** The text from the next line break on, which is a line feed or a carriage return. */
std::string_view fromLineBreak(std::string_view text);

/** The text after the count of a GO. Not `isClosed` when more than comments follow on its line. */
std::string_view afterGoCount(std::string_view text);

/** Whether the text ends like the scheme of an address: with a word and a colon. */
bool endsWithScheme(std::string_view text);

/** The text from the next blank or semicolon on, where an address without quotes ends. */
std::string_view afterAddress(std::string_view text);

/** Whether two hyphens before this text start a comment in MySQL: before a blank, a line break or nothing. */
inline bool startsWithBlank(std::string_view text) {
    return text.empty() || static_cast<unsigned char>(text[0]) <= ' ';
}

/** Comments, by how they start. A dialect has a sum of them. */
enum Comments : unsigned {
    DashComments = 1,       ///< two hyphens, to the end of the line
    SpacedDashComments = 2, ///< the same, but only with a blank after them: a--1 has none
    SlashComments = 4,      ///< two slashes, to the end of the line
    HashComments = 8,       ///< #, to the end of the line
    BlockComments = 16,     ///< slash and star, to the next star and slash
    NestedComments = 32     ///< the same, but with whole comments inside
};

/** The text without the blanks and comments that it starts with. */
std::string_view afterComments(std::string_view text, unsigned comments);
