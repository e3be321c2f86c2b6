#pragma once

#include "grammars/common/Neighbours.h"
#include "grammars/support/WordStream.h"

/**
 * Pairs each `)` with the nearest `(` before it, but never across a semicolon, and marks `EndsStatement`,
 * `LeadsToQuery` and `InParentheses`. Returns the statements in which a parenthesis has no partner.
 */
std::vector<WordRange> pairParentheses(WordStream &words, const Neighbours &neighbours);

/**
 * Pairs the parentheses of the `statements` again, and corrects those that have no partner (see `Pairing`). The words
 * must have been classified, so that each `BeginsStatement` shows where a statement begins. As missing parentheses
 * change what the words in and after them mean, all words of the `statements` get their types from the lexer back, to
 * be classified again. Words may move; the `statements` are updated.
 */
void completeParentheses(WordStream &words, std::vector<WordRange> &statements, const Neighbours &neighbours);

/** Marks `OpensQuery`. The words must have their final types. */
void markQueriesInParentheses(WordStream &words, const Neighbours &neighbours);
