#pragma once

#include <algorithm>

#include "SQLSplitter/CutterActions.h"
#include "frame/runtime/Arena.h"
#include "frame/runtime/TextStream.h"

/** Counts the failure of a lexer rule, where the run time would print to the error stream of the host. */
void countLexerFailure(pANTLR3_BASE_RECOGNIZER recognizer, pANTLR3_UINT8 *tokenNames);

/**
 * How often a rule of any splitting lexer has failed so far. After a failure the run time drops characters, and maybe a
 * delimiter among them, so the grammars are written in a way that keeps this at 0 for every text.
 */
uint64_t lexerFailures();

/**
 * The tokens that a splitting lexer returns, one at a time, with their places in the text.
 * `NewLexer` is the constructor that the generator wrote.
 */
template <auto NewLexer>
class CutterTokens {
public:
    /** Starts at `offset`. The lexer sees the text before it too. It lies in `arena`, in place of the one before. */
    CutterTokens(ZerudSplitter &owner, Arena &arena, const char *text, uint64_t length, uint64_t offset)
        : use(arena), text(text) {
        arena.rewind();
        // The run time counts characters with 32 bits.
        std::string_view readable(text, std::min<uint64_t>(length, UINT32_MAX));
        lexer = NewLexer(newTextStream(readable));
        // A byte order mark is no part of the first word.
        bool marked = offset == 0 && readable.substr(0, 3) == "\xEF\xBB\xBF";
        lexer->pLexer->input->nextChar = const_cast<char *>(text) + (marked ? 3 : offset);
        lexer->pLexer->rec->displayRecognitionError = countLexerFailure;
        lexer->pLexer->rec->state->userp = &owner;
    }

    /** Goes to the next token; false when there is none. */
    bool next() {
        pANTLR3_RECOGNIZER_SHARED_STATE state = lexer->pLexer->rec->state;
        // Takes back the memory of the token before.
        state->tokFactory->reset(state->tokFactory);
        token = state->tokSource->nextToken(state->tokSource);
        return token->type != ANTLR3_TOKEN_EOF;
    }

    ANTLR3_UINT32 type() const { return token->type; }
    uint64_t start() const { return static_cast<uint64_t>(reinterpret_cast<const char *>(token->start) - text); }
    uint64_t after() const { return static_cast<uint64_t>(reinterpret_cast<const char *>(token->stop) + 1 - text); }

private:
    Arena::Use use;
    const char *const text;
    decltype(NewLexer(nullptr)) lexer = nullptr;
    pANTLR3_COMMON_TOKEN token = nullptr;
};
