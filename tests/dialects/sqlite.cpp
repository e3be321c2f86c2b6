/*
 * Makes SQLite known to the shared tests: a lambda fills one Dialect record with drivers and
 * sample texts and passes it to Dialect::add while statics are initialised, so no test has to call
 * anything here.
 */
#include "tests/Dialect.h"
#include "tests/questions/tree.h"
#include "tests/questions/words.h"

#include "grammars/sqlite/SQLiteLexer.h"
#include "grammars/sqlite/SQLiteParser.h"

extern pANTLR3_UINT8 SQLiteParserTokenNames[];

// The constant exists only for its initialiser, whose run does the registering.
static const bool registered = [] {
    Dialect dialect;
    dialect.name = "sqlite";
    dialect.kind = ConnSQLite;
    dialect.version = 34500;
    dialect.newTreeDriver = newTreeDriver<SQLiteLexerNew, SQLiteParserNew, SQLiteParserTokenNames>;
    dialect.newWordsDriver = newWordsDriver<SQLiteLexerNew, SQLiteParserNew, LookAhead, SQLiteParserTokenNames>;
    dialect.programStart = "CREATE TRIGGER g AFTER INSERT ON t BEGIN ";
    // Closes the BEGIN of programStart, so the two must be changed together; statements put
    // between them form the trigger's body.
    dialect.programEnd = "END; ";
    dialect.vocabulary = &Vocabulary;
    dialect.neverIdentifiers = {"DUAL", "OPTION", "WITH"};
    dialect.identifierTemplates = {
        "CREATE TRIGGER % AFTER UPDATE OF %, % ON % WHEN % > 1 AND % BEGIN SELECT a FROM t ORDER BY b, %; END",
        "CREATE VIEW % (%) AS SELECT a FROM t; CREATE TABLE % AS SELECT a FROM t",
        "INSERT INTO % (%) SELECT %, a FROM t JOIN u ON % = 1 ON CONFLICT (%) DO UPDATE SET % = 1 RETURNING %",
        "UPDATE % SET % = %, b = % * 2 WHERE %; DELETE FROM % WHERE % = 1",
    };
    dialect.longShapes = {
        {"SELECT ", "[a "},
        {"", "CREATE VIEW v "},
        {"CREATE TRIGGER g AFTER INSERT ON t BEGIN ", "REPLACE INTO t VALUES (new.a);\n", "END"},
    };
    return Dialect::add(dialect);
}();
