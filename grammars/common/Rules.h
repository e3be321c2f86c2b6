#pragma once

/* Everything that the actions and predicates of a parser use. Every parser grammar includes it, even if imported. */

#include "grammars/common/CommonLookAhead.h"
#include "grammars/support/Nesting.h"
#include "grammars/support/Recovery.h"

/** The `LookAhead` of the running parser. The dialect's grammar selects the class with `using namespace`. */
#define AHEAD (*static_cast<LookAhead *>(static_cast<CommonLookAhead *>(PSRSTATE->custom)))

/** Skips past the `)` that matches the token `open`. No rule matches `)` itself, as it might close an outer pair. */
#define CLOSE(open) AHEAD.closeParentheses(open)

/** Like `ROOT(BLOCK)`, but the span is left open when the text ends before the END of the block. */
#define ROOT_BLOCK() ROOT_BLOCK_AS(BLOCK)

/** Like `ROOT_BLOCK()`, for another node type whose construct ends with END. */
#define ROOT_BLOCK_AS(type) root_0 = newRoot(PARSER, ADAPTOR, type, retval.start, root_0, AHEAD.blockSpanEnd())

using ExpressionContext = CommonLookAhead::ExpressionContext;
