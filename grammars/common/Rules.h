#pragma once

/* All that the actions and questions of a parser's rules use. Each grammar file includes it, an imported one too. */

#include "grammars/common/CommonLookAhead.h"
#include "grammars/support/Nesting.h"
#include "grammars/support/Recovery.h"

/** The `LookAhead` of the dialect whose parser runs. The dialect's grammar names its namespace. */
#define AHEAD (*static_cast<LookAhead *>(static_cast<CommonLookAhead *>(PSRSTATE->custom)))

/** Ends the parentheses that the token `open` began. No rule matches a `)` itself: it might be another rule's. */
#define CLOSE(open) AHEAD.closeParentheses(open)

/** `ROOT(BLOCK)`, but the span stays open when the text ends before the END of the block. */
#define ROOT_BLOCK() ROOT_BLOCK_AS(BLOCK)

/** The same for another node that ends with an END. */
#define ROOT_BLOCK_AS(type) root_0 = newRoot(PARSER, ADAPTOR, type, retval.start, root_0, AHEAD.blockSpanEnd())

using Place = CommonLookAhead::Place;
