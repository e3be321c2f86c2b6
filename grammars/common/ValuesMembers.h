#pragma once

#include "grammars/common/Neighbours.h"
#include "grammars/support/WordStream.h"

/**
 * Marks `LeadsToQuery` on the parentheses before a VALUES that is one member of a chain of queries:
 * `(VALUES (1) UNION SELECT a FROM t)`, `(VALUES (1)) UNION ...`, `... UNION (VALUES (1))`. Rows alone are no query.
 * The parentheses must have their partners.
 */
void markValuesMembers(WordStream &words, const Neighbours &neighbours);
