#pragma once

#include "grammars/common/Neighbours.h"
#include "grammars/support/WordStream.h"

/**
 * Pairs the parentheses, and marks `EndsStatement`, `LeadsToQuery` and `InParentheses`.
 *
 * A pair never spans a semicolon. When a `)` is missing, a function call is assumed to be unclosed rather than the
 * query around it: in `(SELECT sum(a FROM t)` the `)` closes the query.
 */
void pairParentheses(WordStream &words, const Neighbours &neighbours);

/** Marks `OpensQuery`. The words must have their final types. */
void markQueriesInParentheses(WordStream &words, const Neighbours &neighbours);
