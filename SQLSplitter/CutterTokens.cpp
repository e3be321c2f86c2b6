#include "SQLSplitter/CutterTokens.h"

#include <atomic>

static std::atomic<uint64_t> failures;

void countLexerFailure(pANTLR3_BASE_RECOGNIZER, pANTLR3_UINT8 *) {
    ++failures;
}

uint64_t lexerFailures() {
    return failures;
}
