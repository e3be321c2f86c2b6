#pragma once

#include <memory>

#include "frame/RecognizerDriver.h"
#include "grammars/support/Word.h"
#include "tests/questions/tree.h"

/** Adds `first` and all words after it to the answer, one per line. `names` are those of the token types. */
void writeWords(const Word &first, pANTLR3_UINT8 *names);

/** Stands in for a dialect's parser: runs only the first pass over the words, and prints what that decided. */
template <auto NewParser, class LookAhead, pANTLR3_UINT8 *Names>
struct WordWriter {
    struct Result {
        pANTLR3_BASE_TREE tree = nullptr;
    };

    static WordWriter *create(pANTLR3_COMMON_TOKEN_STREAM tokens) {
        return new (Arena::inUse().allocate(sizeof(WordWriter))) WordWriter{NewParser(tokens)->pParser};
    }

    static Result statements(WordWriter *self) {
        const LookAhead ahead(self->pParser);
        writeWords(ahead.next(), Names);
        return {};
    }

    pANTLR3_PARSER pParser;
};

/** A driver that runs the lexer of a dialect and then a `WordWriter`. It yields no tree, so no walker runs. */
template <auto NewLexer, auto NewParser, class LookAhead, pANTLR3_UINT8 *Names>
std::unique_ptr<ParseDriver> newWordsDriver() {
    using Writer = WordWriter<NewParser, LookAhead, Names>;
    return std::make_unique<RecognizerDriver<NewLexer, Writer::create, newTreeWriter<Names>>>();
}
