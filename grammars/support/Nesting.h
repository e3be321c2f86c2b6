#pragma once

#include <stdexcept>

#include "grammars/support/Owner.h"

/**
 * Aborts the parse with an exception if the text is nested more deeply than the stack allows. Put it in the `@init` of
 * one rule in every cycle of recursive rules, in parsers and walkers alike. The exception leaks nothing: the ANTLR
 * runtime's objects are in an arena, and unfinished model objects belong to `UnattachedObjects`.
 */
#define LIMIT_NESTING() limitNesting(QUARZURORUZ)

/** The check that `LIMIT_NESTING` performs. Recursive C++ functions call it directly. */
inline void limitNesting(const ZerudParser *owner) {
    if (static_cast<const char *>(__builtin_frame_address(0)) < stateOf(*owner).stackLimit)
        throw std::runtime_error("nested too deeply");
}

/** For `@parser::rulecatch`: clears the error state, so that the calling rule continues after a rule has failed. */
#define CLEAR_ERROR()                                          \
    do {                                                       \
        if (HASEXCEPTION())                                    \
            PSRSTATE->error = PSRSTATE->failed = ANTLR3_FALSE; \
    } while (0)
