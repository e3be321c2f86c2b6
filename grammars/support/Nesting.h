#pragma once

#include "grammars/support/Owner.h"

/** True once the calling thread's stack must not grow further. The parser then returns from all rules at once. */
inline bool isTooDeep(ZerudParser *owner) {
    NestingGuard &nesting = stateOf(*owner).nesting;
    if (static_cast<const char *>(__builtin_frame_address(0)) < nesting.stackLimit)
        nesting.tooDeep = true;
    return nesting.tooDeep;
}

/**
 * For the `@init` of one rule in every circle of rules that call each other: ends the rule with an error that no rule
 * handles when the text is nested too deeply. The driver then throws; here an exception would lose memory.
 */
#define LIMIT_NESTING() \
    do { \
        if (isTooDeep(QUARZURORUZ)) { \
            PSRSTATE->error = ANTLR3_TRUE; \
            retval.start = retval.stop = NULL; \
            retval.tree = NULL; \
            return retval; \
        } \
    } while (0)

/** For `@parser::rulecatch`: a part that could not be recognised is no reason to give up the rule around it. */
#define GO_ON() \
    do { \
        if (HASEXCEPTION() && !stateOf(*QUARZURORUZ).nesting.tooDeep) \
            PSRSTATE->error = PSRSTATE->failed = ANTLR3_FALSE; \
    } while (0)
