#pragma once

#include "grammars/common/WordSets.h"
#include "grammars/mssql/MSSQLVocabulary.h"

namespace mssql {

/** The keywords of SQL Server, grouped by their role in a statement. */
inline constexpr WordSets Words = [] {
    WordSets words;
    words.keywords -= {KEY_USING};
    words.names = {KEY_EXTERNAL};

    words.queryStart |= {KEY_WITH};
    words.clauses |= {KEY_WINDOW, KEY_VALUES, KEY_OUTPUT};
    words.joinWords = {KEY_JOIN, KEY_INNER, KEY_LEFT, KEY_RIGHT, KEY_FULL, KEY_CROSS, KEY_OUTER};
    words.mergeParts |= {KEY_INSERT, KEY_OUTPUT};

    words.aliases |= {STRING};
    words.intervalUnits = {};

    words.starters |= {KEY_SELECT, KEY_MERGE,      KEY_DECLARE, KEY_SET,        KEY_IF,      KEY_WHILE, KEY_BEGIN,
                       KEY_RETURN, KEY_BREAK,      KEY_GOTO,    KEY_CONTINUE,   KEY_EXECUTE, KEY_EXEC,  KEY_PRINT,
                       KEY_OPEN,   KEY_DEALLOCATE, KEY_WAITFOR, KEY_RAISERROR,  KEY_FETCH,   KEY_CLOSE, KEY_COMMIT,
                       KEY_SAVE,   KEY_ROLLBACK,   KEY_ALTER,   KEY_TRUNCATE,   KEY_DROP,    KEY_USE,   KEY_GRANT,
                       KEY_DENY,   KEY_CHECKPOINT, KEY_REVOKE,  KEY_RESTORE,    KEY_BACKUP,  KEY_BULK,  KEY_DBCC,
                       KEY_KILL,   KEY_THROW,      KEY_REVERT,  KEY_RECONFIGURE};
    words.holders = {};
    words.branchWords |= {KEY_ELSE};
    return words;
}();

/** The first keywords of DML statements. */
inline constexpr TokenSet DmlKeywords = {KEY_INSERT, KEY_UPDATE, KEY_DELETE, KEY_MERGE};

/** The kinds of stored programs. */
inline constexpr TokenSet Programs = {KEY_PROC, KEY_PROCEDURE, KEY_FUNCTION, KEY_TRIGGER};

inline constexpr int32_t FirstVersionWithApply = 90000;
inline constexpr int32_t FirstVersionWithMerge = 100000;

} // namespace mssql
