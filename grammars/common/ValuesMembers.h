#pragma once

#include "grammars/common/Neighbours.h"
#include "grammars/support/WordStream.h"

/**
 * Marks `LeadsToQuery` on the parentheses before a VALUES that is a member of a chain of queries:
 * `(VALUES (1) UNION SELECT a FROM t)`, `(VALUES (1)) UNION ...`, `... UNION (VALUES (1))`. A VALUES without a set
 * operator does not count as a query. The parentheses must already be paired.
 */
void markValuesMembers(WordRange words, const Neighbours &neighbours);
