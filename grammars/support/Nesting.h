#pragma once

#include <stdexcept>

#include "grammars/support/Owner.h"

/**
 * For the `@init` of one rule in every circle of rules that call each other, in parsers and walkers alike: ends the
 * parse with an exception when the text is nested more deeply than the stack allows. Nothing is lost on the way out:
 * the runtime's objects lie in an arena, and those of the model in the unattached.
 */
#define LIMIT_NESTING() limitNesting(QUARZURORUZ)

/** The same for a function that calls itself. */
inline void limitNesting(const ZerudParser *owner) {
    if (static_cast<const char *>(__builtin_frame_address(0)) < stateOf(*owner).stackLimit)
        throw std::runtime_error("nested too deeply");
}

/** For `@parser::rulecatch`: a part that could not be recognised is no reason to give up the rule around it. */
#define CLEAR_ERROR()                                          \
    do {                                                       \
        if (HASEXCEPTION())                                    \
            PSRSTATE->error = PSRSTATE->failed = ANTLR3_FALSE; \
    } while (0)
