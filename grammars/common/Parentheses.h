#pragma once

#include "grammars/common/Neighbours.h"
#include "grammars/support/WordStream.h"

/**
 * Pairs each `)` with the nearest `(` before it, but never across a semicolon, and marks `EndsStatement`,
 * `LeadsToQuery` and `InParentheses`. Returns false if a parenthesis has no partner.
 */
bool pairParentheses(WordStream &words, const Neighbours &neighbours);

/**
 * Pairs the parentheses again in the statements where some have no partner (see `Pairing`). The words must have been
 * classified, so that each `BeginsStatement` shows where a statement begins. As missing parentheses change what the
 * words in and after them mean, all words get their types from the lexer back, to be classified again. The words may
 * move.
 */
void completeParentheses(WordStream &words, const Neighbours &neighbours);

/** Marks `OpensQuery`. The words must have their final types. */
void markQueriesInParentheses(WordStream &words, const Neighbours &neighbours);
