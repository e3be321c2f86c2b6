#pragma once

#include "grammars/common/Neighbours.h"
#include "grammars/support/WordStream.h"

/**
 * Finds the parentheses that belong together, and marks the ends of statements, `LeadsToQuery` and `InParentheses`.
 *
 * No pair reaches over a semicolon. When a closing one is still to be typed, it is taken for that of a call: in
 * `(SELECT sum(a FROM t)` the last one closes the query.
 */
void pairParentheses(WordStream &words, const Neighbours &neighbours);

/** Marks `OpensQuery`. The words must have their final types. */
void markQueriesInParentheses(WordStream &words, const Neighbours &neighbours);
