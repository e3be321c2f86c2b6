#pragma once

#include "grammars/common/Neighbours.h"
#include "grammars/support/WordStream.h"

/**
 * Pairs each `)` with the nearest `(` before it, but never across a semicolon, and marks `EndsStatement`,
 * `LeadsToQuery` and `InParentheses`. Returns the shortest part of the text that contains all statements in which a
 * parenthesis has no partner.
 */
WordRange pairParentheses(WordStream &words, const Neighbours &neighbours);

/**
 * Pairs the parentheses of `part` again, and corrects those that have no partner (see `Pairing`). The words must have
 * been classified, so that each `BeginsStatement` shows where a statement begins. As missing parentheses change what
 * the words in and after them mean, all words of `part` get their types from the lexer back, to be classified again.
 * Returns the corrected part. Its words and those after it may move.
 */
WordRange completeParentheses(WordStream &words, WordRange part, const Neighbours &neighbours);

/** Marks `OpensQuery`. The words must have their final types. */
void markQueriesInParentheses(WordStream &words, const Neighbours &neighbours);
