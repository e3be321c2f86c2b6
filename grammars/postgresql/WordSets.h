#pragma once

#include "grammars/common/WordSets.h"
#include "grammars/postgresql/PostgreSQLVocabulary.h"

namespace postgresql {

/** The words of PostgreSQL by what they do in a statement. */
inline constexpr WordSets Words = [] {
    WordSets words;
    words.keywords |= {KEY_NATURAL, KEY_FULL, KEY_LIMIT, KEY_OFFSET};
    words.names = {KEY_END};

    words.queryStart |= {KEY_WITH};
    words.clauses |= {KEY_WINDOW, KEY_LIMIT, KEY_OFFSET, KEY_FETCH};
    words.joinWords |= {KEY_FULL};

    words.statementWords |= {KEY_DECLARE};
    words.blockWords = {KEY_IF, KEY_CASE, KEY_LOOP, KEY_WHILE, KEY_FOR};
    words.loops = {KEY_LOOP, KEY_WHILE, KEY_FOR};
    words.branchWords |= {KEY_ELSEIF, KEY_ELSIF, KEY_ELSE, KEY_WHEN, KEY_EXCEPTION};
    return words;
}();

} // namespace postgresql
