#pragma once

#include "grammars/common/WordSets.h"
#include "grammars/oracle/OracleVocabulary.h"

namespace oracle {

/** Oracle's keywords, grouped by their role in a statement. */
inline constexpr WordSets Words = [] {
    WordSets words;
    words.keywords -= {KEY_JOIN, KEY_INNER, KEY_OUTER, KEY_LEFT, KEY_RIGHT, KEY_CROSS, KEY_USING};

    words.queryStart |= {KEY_WITH};
    words.setOperators |= {KEY_MINUS};
    words.selectOptions |= {KEY_UNIQUE};
    words.clauses |= {KEY_BULK, KEY_START, KEY_CONNECT, KEY_MODEL, KEY_WINDOW, KEY_OFFSET, KEY_FETCH};
    words.joinWords |= {KEY_FULL, KEY_OUTER};
    words.dmlTrailers = {KEY_RETURNING, KEY_RETURN};

    words.values |= {KEY_LEVEL, KEY_ROWID, KEY_ROWNUM, KEY_SYSDATE, KEY_UID, KEY_USER};

    words.statementWords |= {KEY_DECLARE, KEY_PROCEDURE, KEY_FUNCTION, KEY_OPEN};
    words.namers |= {KEY_ANALYZE, KEY_AUDIT, KEY_NOAUDIT};
    words.memberWords = {KEY_MEMBER, KEY_STATIC, KEY_CONSTRUCTOR};
    words.commands = {KEY_CALL,  KEY_CLOSE, KEY_EXECUTE, KEY_EXPLAIN, KEY_FLASHBACK, KEY_FORALL,  KEY_GOTO,
                      KEY_MERGE, KEY_OPEN,  KEY_PIPE,    KEY_PURGE,   KEY_SAVEPOINT, KEY_TRUNCATE};
    words.loneCommands |= {KEY_COMMIT, KEY_CONTINUE, KEY_EXIT, KEY_RAISE, KEY_RETURN};
    words.hasAssignments = words.callsByName = true;
    words.lineStarters = {KEY_IF, KEY_LOOP, KEY_WHILE, KEY_FOR, KEY_CASE};
    words.blockWords = {KEY_IF, KEY_CASE, KEY_LOOP, KEY_WHILE, KEY_FOR, KEY_REPEAT};
    words.loops = {KEY_LOOP, KEY_WHILE, KEY_FOR};
    words.loopBodyWords = {KEY_LOOP};
    words.branchWords |= {KEY_ELSIF, KEY_ELSE, KEY_WHEN, KEY_UNTIL, KEY_EXCEPTION};
    return words;
}();

/** The options between CREATE and the kind of object. */
inline constexpr TokenSet CreateOptions = {KEY_OR,           KEY_REPLACE,   KEY_EDITIONABLE, KEY_NONEDITIONABLE,
                                           KEY_EDITIONING,   KEY_NO,        KEY_FORCE,       KEY_GLOBAL,
                                           KEY_MATERIALIZED, KEY_TEMPORARY, KEY_PRIVATE};

/** The keywords that precede the name in a declaration. */
inline constexpr TokenSet DeclarationWords = {KEY_PROCEDURE, KEY_FUNCTION, KEY_CURSOR, KEY_TYPE, KEY_SUBTYPE};

/** The options before the PROCEDURE or FUNCTION of a type's member. */
inline constexpr TokenSet MemberOptions = {KEY_NOT,    KEY_OVERRIDING, KEY_FINAL, KEY_INSTANTIABLE, KEY_ORDER,
                                           KEY_MEMBER, KEY_STATIC,     KEY_MAP,   KEY_CONSTRUCTOR};

/** The first keywords of the clauses between a table and its alias. KEY_OF represents AS OF. */
inline constexpr TokenSet TableClauses = {KEY_PARTITION,       KEY_SUBPARTITION, KEY_SAMPLE, KEY_SEED,
                                          KEY_PIVOT,           KEY_UNPIVOT,      KEY_OF,     KEY_VERSIONS,
                                          KEY_MATCH_RECOGNIZE, KEY_HIERARCHIES};

} // namespace oracle
