#pragma once

#include "grammars/support/WordStream.h"

/*
 * How the actions of a parser make nodes, and write on them which characters they cover (`Span.h`). A label of a word
 * that is missing is null; each function here takes that.
 */

/** Where a span ends. */
enum class SpanEnd {
    LastWord, ///< with the last word read
    NextWord, ///< before the next one: the blanks and comments in between belong to a FROM clause too
    Open      ///< nowhere: the END of the block has not been typed
};

/** True when a word was read since `first` was the next one. */
bool hasRead(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN first);

/** Lets `root` span from the token `first` on. Nothing happens unless that one has been read. */
void span(pANTLR3_PARSER parser, pANTLR3_COMMON_TOKEN root, pANTLR3_COMMON_TOKEN first,
          SpanEnd end = SpanEnd::LastWord);

/** Makes a node of an imaginary type that spans from the token `first` on, with `children` below. */
pANTLR3_BASE_TREE newRoot(pANTLR3_PARSER parser, pANTLR3_BASE_TREE_ADAPTOR adaptor, TokenType type,
                          pANTLR3_COMMON_TOKEN first, pANTLR3_BASE_TREE children, SpanEnd end = SpanEnd::LastWord);

/** Lets a word that has been read stand in the tree with another type: a name as an ALIAS. */
void retype(pANTLR3_COMMON_TOKEN word, TokenType type);

/** In a rule's action: all that the rule has put into its tree comes below a new node, which spans the rule. */
#define ROOT(type) ROOT_FROM(retval.start, type)

/** The same for a node that spans from a later word on. */
#define ROOT_FROM(first, type) root_0 = newRoot(PARSER, ADAPTOR, type, first, root_0)

/** The same for a rule that makes nothing without `part`. */
#define ROOT_IF(part, type) root_0 = part ? newRoot(PARSER, ADAPTOR, type, retval.start, root_0) : NULL

/** The same for a rule that makes nothing when it has read nothing. */
#define ROOT_IF_READ(type) ROOT_IF(hasRead(PARSER, retval.start), type)

/** In a rule's action: `root`, the token at the root of the rule's tree, spans the rule. */
#define SPAN(root) span(PARSER, root, retval.start)
