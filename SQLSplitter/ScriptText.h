#pragma once

#include <initializer_list>
#include <string_view>

/**
 * Questions about a piece of a script, which is read where it lies in the caller's text. A text that such a question
 * answers with is the rest of the one it was asked about; it is empty when nothing is left.
 */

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

/** The text behind the next `end`. */
std::string_view behind(std::string_view text, std::string_view end);

/** The text behind the next `quote` that no backslash stands before. A backslash takes any character with it. */
std::string_view behindEscaped(std::string_view text, char quote);

/** The text behind the $$string$$ or $tag$string$tag$ that it starts with, or only behind its dollar sign: $1. */
std::string_view behindDollarQuoted(std::string_view text);

/** The text behind the end of a block comment, whose inside it starts with and which may hold whole comments. */
std::string_view behindNestedComment(std::string_view text);

/** The text from the next line break on, which is a line feed or a carriage return. */
std::string_view fromLineBreak(std::string_view text);

/** Comments, by how they start. A dialect has a sum of them. */
enum Comments : unsigned {
    DashComments = 1,   ///< two hyphens, to the end of the line
    SlashComments = 2,  ///< two slashes, to the end of the line
    HashComments = 4,   ///< #, to the end of the line
    BlockComments = 8,  ///< slash and star, to the next star and slash
    NestedComments = 16 ///< the same, but with whole comments inside
};

/** The text without the blanks and comments that it starts with. */
std::string_view behindComments(std::string_view text, unsigned comments);
