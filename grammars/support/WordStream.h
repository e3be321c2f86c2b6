#pragma once

#include <vector>

#include "grammars/support/Word.h"

/**
 * The words of a text, and the place of its parser among them. While it lives, the parser's own look-ahead goes by
 * these words too, and so takes no longer for the comments between them.
 */
class WordStream {
public:
    /** Takes the tokens that the parser is about to read. `semicolon` is the type of what stands before the first. */
    WordStream(pANTLR3_PARSER parser, TokenType semicolon);
    ~WordStream();
    WordStream(const WordStream &) = delete;
    WordStream &operator=(const WordStream &) = delete;

    /** The word that the parser reads next. */
    Word &next() const { return nextOf(stream); }

    /** The word that it has read last. */
    Word &last() const { return next().previous(); }

    /** Moves the parser forward to `word`. It never moves back, so a word that it has passed is ignored. */
    void goTo(const Word &word);

    /** The first word of the text, and the end of the text. */
    Word *begin() { return &words[1]; }
    Word *end() { return &words.back(); }

    /** The word of a token that the parser has been given. */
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

/** In a lexer's action: tells which keyword the current token spells. */
inline void setKeyword(pANTLR3_LEXER lexer, TokenType keyword) {
    lexer->rec->state->user3 = keyword;
}
