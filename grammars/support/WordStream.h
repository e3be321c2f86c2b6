#pragma once

#include <vector>

#include "grammars/support/Word.h"

/**
 * The words of a text, and the parser's position among them. While the stream exists, it also replaces the ANTLR
 * runtime's `LT` and `LA`, so that look-ahead does not have to step over comments.
 */
class WordStream {
public:
    /**
     * Wraps the tokens that `parser` is about to read. `semicolon` is the type of the virtual word before the first.
     */
    WordStream(pANTLR3_PARSER parser, TokenType semicolon);
    ~WordStream();
    WordStream(const WordStream &) = delete;
    WordStream &operator=(const WordStream &) = delete;

    /** The word that the parser reads next. */
    Word &next() const { return nextOf(stream); }

    /** The word that the parser consumed last. */
    Word &last() const { return next().previous(); }

    /**
     * Advances the parser to `word`. The parser never moves back, so this does nothing if it has already passed `word`.
     */
    void goTo(const Word &word);

    /** The first word of the text, and the EOF word. */
    Word *begin() { return &words[1]; }
    Word *end() { return &words.back(); }

    /** Returns the word of a token, which must be one that the parser sees. */
    static Word &wordOf(pANTLR3_COMMON_TOKEN token) { return *static_cast<Word *>(token->custom); }

private:
    static Word &nextOf(pANTLR3_COMMON_TOKEN_STREAM stream) {
        auto place = static_cast<ANTLR3_UINT32>(stream->p);
        return wordOf(place < stream->tokens->count
                          ? static_cast<pANTLR3_COMMON_TOKEN>(stream->tokens->elements[place].element)
                          : &stream->tstream->tokenSource->eofToken);
    }

    static const Word &wordAhead(pANTLR3_TOKEN_STREAM tokens, ANTLR3_INT32 distance);

    pANTLR3_COMMON_TOKEN_STREAM const stream;
    const decltype(ANTLR3_TOKEN_STREAM::_LT) runtimeLT;
    const decltype(ANTLR3_INT_STREAM::_LA) runtimeLA;
    std::vector<Word> words;
};

/** For lexer actions: records which keyword the current token spells. */
inline void setKeyword(pANTLR3_LEXER lexer, TokenType keyword) {
    lexer->rec->state->user3 = keyword;
}
