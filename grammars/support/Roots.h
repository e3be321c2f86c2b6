#pragma once

#include <antlr3.h>

#include "grammars/support/Span.h"

/** Makes a node of an imaginary type that spans from the token `first` to the last one read, with `children` below. */
pANTLR3_BASE_TREE newRoot(pANTLR3_PARSER parser, pANTLR3_BASE_TREE_ADAPTOR adaptor, ANTLR3_UINT32 type,
                          pANTLR3_COMMON_TOKEN first, pANTLR3_BASE_TREE children);

/** True when a word was read since `first` was the next one. */
bool hasRead(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN first);

/** Lets `root` span from the token `first` to the last one read. Nothing happens without a root, or without a first. */
void spanToLast(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first);

/** The same with the blanks and comments up to the next word, which also belong to a FROM clause. */
pANTLR3_BASE_TREE newRootToNext(pANTLR3_PARSER parser, pANTLR3_BASE_TREE_ADAPTOR adaptor, ANTLR3_UINT32 type,
                                pANTLR3_COMMON_TOKEN first, pANTLR3_BASE_TREE children);
void spanToNext(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first);

/** Lets `root` span from the token `first` to the last one read; without an `end` the span stays open. */
void spanBlock(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first, pANTLR3_COMMON_TOKEN end);

/** In a rule's action: all that the rule has put into its tree comes below a new node, which spans the rule. */
#define ROOT(type) root_0 = newRoot(PARSER, ADAPTOR, type, retval.start, root_0)

/** The same for a rule that makes nothing without `part`. */
#define ROOT_IF(part, type) root_0 = part ? newRoot(PARSER, ADAPTOR, type, retval.start, root_0) : NULL

/** The same for a rule that makes nothing when it has read nothing. */
#define ROOT_IF_READ(type) ROOT_IF(hasRead(PARSER, retval.start), type)

/** In a rule's action: `root`, the token at the root of the rule's tree, spans the rule. */
#define SPAN(root) spanToLast(PARSER, root, retval.start)
#define SPAN_BLOCK(root, end) spanBlock(PARSER, root, retval.start, end)
