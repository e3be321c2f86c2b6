#pragma once

#include "grammars/common/WordSets.h"
#include "grammars/sqlite/SQLiteVocabulary.h"

namespace sqlite {

/** The keywords of SQLite, grouped by their role in a statement. */
inline constexpr WordSets Words = [] {
    WordSets words;
    words.keywords |=
        {KEY_WITH, KEY_LIMIT, KEY_OFFSET, KEY_NATURAL, KEY_DUAL, KEY_INDEX, KEY_OPTION, KEY_COLLATE, KEY_IF};
    words.names = {KEY_TEMP,  KEY_TEMPORARY, KEY_TRIGGER,  KEY_VIEW,  KEY_BEFORE, KEY_AFTER,    KEY_INSTEAD,
                   KEY_OF,    KEY_FOR,       KEY_EACH,     KEY_ROW,   KEY_BEGIN,  KEY_END,      KEY_REPLACE,
                   KEY_ABORT, KEY_FAIL,      KEY_ROLLBACK, KEY_KEY,   KEY_IGNORE, KEY_BY,       KEY_INDEXED,
                   KEY_ASC,   KEY_DESC,      KEY_CAST,     KEY_UNION, KEY_EXCEPT, KEY_INTERSECT};

    words.clauses |= {KEY_WINDOW, KEY_LIMIT};
    words.clauses -= {KEY_FOR, KEY_WITH};
    words.joinWords |= {KEY_FULL};
    words.dmlTrailers = {KEY_CONFLICT, KEY_RETURNING};

    words.aliases |= {STRING, BRACKETED};
    words.joinsStrings = false;
    words.values |= {BRACKETED};
    words.operandEnds |= {KEY_ISNULL, KEY_NOTNULL};

    words.statementWords = {};
    words.starters |= {KEY_REPLACE};
    words.loneCommands |= {KEY_END};
    return words;
}();

} // namespace sqlite
