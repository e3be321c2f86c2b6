lexer grammar PostgreSQLCutter;

options { language=C; }

@lexer::includes {
#include "SQLSplitter/PostgreSQL/ZerudSplitterPostgreSQL.h"
}

DELIMITER     : ';' { if (QUARNSPLITTER->holdsDelimiter(textAhead(LEXER))) SKIP(); } ;
UNIT_END      : ( '.' | '/' ) { if (QUARNSPLITTER->endsAtSlash(LEXER)) $type = DELIMITER; else SKIP(); } ;
COMMAND       : '\\' { if (!startsLine(LEXER)) SKIP(); // else it commands the client: \connect sales
                       else { skipLine(LEXER); if (!QUARNSPLITTER->statement.isEmpty()) $type = DELIMITER; } } ;
IDENT         : '.'? WORD
                { QUARNSPLITTER->statement.checkKeyword(textBefore(LEXER), matched(LEXER), textAhead(LEXER)); }
                ' '* { SKIP(); } ; // With the blanks it saves a token for most words.
IDENT_QUOTED  : '"' { QUARNSPLITTER->statement.checkSign("\""); skipPast(LEXER, "\""); SKIP(); } ;
STRING        : '\'' { QUARNSPLITTER->statement.checkSign("'"); skipPast(LEXER, "'"); SKIP(); } ;
STRING_ESCAPE : ( 'E' | 'e' ) '\'' { QUARNSPLITTER->statement.checkSign("'"); skipEscapedString(LEXER); SKIP(); } ;
STRING_DOLLAR : '$' { QUARNSPLITTER->statement.checkSign("$"); skipDollarQuoted(LEXER); SKIP(); } ;
SL_COMMENT    : '--' { skipLine(LEXER); SKIP(); } ;
ML_COMMENT    : '/*' { skipNestedComment(LEXER); SKIP(); } ;
WHITESPACES   : ( '\t' | '\n' | '\f' | '\r' | ' ' )+ { SKIP(); } ;
OTHER         : '\u0000'..'\u00FF' { QUARNSPLITTER->statement.checkSign(matched(LEXER)); SKIP(); } ;

fragment WORD   : LETTER ( LETTER | '$' )* ;
fragment LETTER : '0'..'9' | 'A'..'Z' | '_' | 'a'..'z' | '\u0080'..'\u00FF' ;
