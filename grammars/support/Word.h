#pragma once

#include <string_view>
#include <utility>

#include <antlr3.h>

#include "grammars/support/TokenSet.h"

/** What is known of a word before the parser comes to it. */
enum Landmark : uint16_t {
    EndsStatement = 1,   ///< a semicolon, the end of a batch, the end of the text
    BeginsStatement = 2, ///< the next statement begins here, although no semicolon stands before it
    EndsBranch = 4,      ///< END, ELSE and their like: ends the statement before it if it belongs to a block around
    EndsQuery = 8,       ///< goes on with the statement after its query: RETURNING, the ON of ON CONFLICT
    LeadsToQuery = 16,   ///< a parenthesis with nothing but further ones between it and a query: ((SELECT
    OpensQuery = 32,     ///< a parenthesis that holds a query and nothing else: ((SELECT 1) UNION SELECT 2)
    InParentheses = 64   ///< stands between two parentheses that belong together
};

/**
 * A word or sign as the parser sees it: with its neighbours, and without the comments between them.
 *
 * A word of the vocabulary always `spells` its keyword, but it `is` that keyword only where it works as one; elsewhere
 * it is an IDENT. In `FROM window w` the second word spells KEY_WINDOW and is an IDENT.
 */
class Word {
public:
    TokenType type() const { return ownType; }
    bool is(TokenType type) const { return ownType == type; }
    bool isIn(const TokenSet &types) const { return types.has(ownType); }

    /** 0 for a word that is not in the vocabulary, for one in quotes, and for a name beside a period. */
    TokenType keyword() const { return spelled; }
    bool spells(TokenType keyword) const { return spelled == keyword; }
    bool spellsOneOf(const TokenSet &keywords) const { return keywords.has(spelled); }

    /** The neighbours. Semicolons stand before the first word, and the end of the text after the last, without end. */
    const Word &next(int distance = 1) const {
        const Word *word = this;
        for (; distance > 0 && !word->isEndOfText(); --distance)
            ++word;
        return *word;
    }
    const Word &previous(int distance = 1) const {
        const Word *word = this;
        for (; distance > 0 && word->ownToken != nullptr; --distance)
            --word;
        return *word;
    }
    Word &next(int distance = 1) { return const_cast<Word &>(std::as_const(*this).next(distance)); }
    Word &previous(int distance = 1) { return const_cast<Word &>(std::as_const(*this).previous(distance)); }

    /** For a parenthesis: whether its partner has been typed. */
    bool opensPair() const { return ownPartner != nullptr && ownPartner > this; }
    bool closesPair() const { return ownPartner != nullptr && ownPartner < this; }

    /** The other parenthesis of a pair; any other word is its own partner. */
    const Word &partner() const { return ownPartner != nullptr ? *ownPartner : *this; }

    /** The next word, but after the whole pair when this one opens it. */
    const Word &after() const { return (opensPair() ? partner() : *this).next(); }
    Word &after() { return const_cast<Word &>(std::as_const(*this).after()); }

    /** True when the word has one of the `Landmark`s in this sum. */
    bool has(unsigned landmarks) const { return (marks & landmarks) != 0; }

    bool isEndOfText() const { return ownType == ANTLR3_TOKEN_EOF; }

    /** The characters in the parsed text itself; none before the first word and after the last. */
    std::string_view text() const;

    /** True when no blank and no comment stands between the word and the one before. */
    bool touchesPrevious() const;

    /** True when only blanks stand before the word on its line. */
    bool startsLine() const { return line.isFirst; }

    /** The number of blanks that the word's line begins with. */
    size_t indentation() const { return line.indentation; }

    pANTLR3_COMMON_TOKEN token() const { return ownToken; }

    /** Gives the word another type, for the rules too. */
    void setType(TokenType type) { ownToken->type = ownType = type; }

    /** Lets the word be the keyword that it spells. */
    void setTypeToKeyword() { setType(spelled); }

    /** The same, and it spells nothing any more: for a word that is a name whatever it looks like. */
    void setTypeAndForgetKeyword(TokenType type) {
        setType(type);
        spelled = 0;
    }

    void mark(unsigned landmarks) { marks |= landmarks; }
    void unmark(unsigned landmarks) { marks &= ~landmarks; }

    void pairWith(Word &other) {
        ownPartner = &other;
        other.ownPartner = this;
    }

private:
    /** Where a word stands on its line. Measured once for each word: a line may be as long as the text. */
    struct PlaceInLine {
        uint32_t indentation = 0;
        bool isFirst = true;

        /** Moves to the end of `text`. */
        void advance(std::string_view text);
    };

    Word(pANTLR3_COMMON_TOKEN token, TokenType type, TokenType keyword, PlaceInLine line)
        : ownToken(token), ownType(type), spelled(static_cast<uint16_t>(keyword)), line(line) {}

    pANTLR3_COMMON_TOKEN ownToken;
    Word *ownPartner = nullptr;
    TokenType ownType;
    uint16_t spelled;
    uint16_t marks = 0;
    PlaceInLine line;

    friend class WordStream;
};

/** The characters of a token in the parsed text itself; empty for the end of the text and for made-up tokens. */
std::string_view textOf(pANTLR3_COMMON_TOKEN token);
