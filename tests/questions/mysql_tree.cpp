#include "tests/questions/tree.h"

#include "grammars/mysql/MySQLLexer.h"
#include "grammars/mysql/MySQLParser.h"

extern pANTLR3_UINT8 MySQLParserTokenNames[];

static TreeDialect<MySQLLexerNew, MySQLParserNew, MySQLParserTokenNames> mysql(ConnMySQL);
