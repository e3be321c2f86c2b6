#pragma once

#include <antlr3.h>

/*
 * The text is being typed, so nothing in it is an error. A word that a rule expects and does not find is simply not
 * there: the rule goes on without it, and nothing is consumed or made up in its place. Whatever no rule took is skipped
 * at the end of the part that it stands in, so that it costs no other part.
 */

/** Makes a parser go on without the words that it misses. For `@parser::apifuncs`. */
void ignoreMissingTokens(pANTLR3_BASE_RECOGNIZER recognizer, pANTLR3_BASE_TREE_ADAPTOR adaptor);

/** Makes a tree walker say nothing of what it misses. For `@treeparser::apifuncs`. */
void walkSilently(pANTLR3_BASE_RECOGNIZER recognizer);

/** Shows nothing, where the runtime would print a message. */
void ignoreRecognitionError(pANTLR3_BASE_RECOGNIZER recognizer, pANTLR3_UINT8 *tokenNames);

/**
 * Stands in for a node that a tree walker misses: a node of the expected type with a token of its own, so that no word
 * of the text is changed. Null when the stream has no node to make one for.
 */
void *getMissingTreeNode(pANTLR3_BASE_RECOGNIZER recognizer, pANTLR3_INT_STREAM stream, pANTLR3_EXCEPTION exception,
                         ANTLR3_UINT32 expected, pANTLR3_BITSET_LIST follow);

/**
 * Two questions that are always answered with yes. The first lets its alternative go before one that takes any word or
 * node: `( {KNOWN}? known_statement | other_statement )`. The second lets an optional part or a loop take a word that
 * could also stand after it: `( {GREEDY}?=> COMMA! expr )*`. The generator's own option for that silently loses
 * against any question in a rule further on.
 */
#define KNOWN true
#define GREEDY true
