lexer grammar SnowflakeCutter;

options { language=C; }

@lexer::includes {
#include "SQLSplitter/Snowflake/ZerudSplitterSnowflake.h"
}

DELIMITER     : ';' { if (QUARNSPLITTER->statement.holdsSemicolon()) SKIP(); } ;
IDENT         : ( '.' | ':' | '@' )? WORD
                { QUARNSPLITTER->statement.takeWord(matched(LEXER), textAhead(LEXER)); SKIP(); } ;
IDENT_QUOTED  : '"' { QUARNSPLITTER->statement.takeSign("\""); skipPast(LEXER, "\""); SKIP(); } ;
STRING        : '\'' { QUARNSPLITTER->statement.takeSign("'"); skipPastEscaped(LEXER, '\''); SKIP(); } ;
STRING_DOLLAR : '$' { QUARNSPLITTER->statement.takeSign("$"); skipDollarQuoted(LEXER); SKIP(); } ;
SL_COMMENT    : '--' { skipLine(LEXER); SKIP(); }
              | '//' { if (!skipFilePath(LEXER)) skipLine(LEXER); SKIP(); } ;
ML_COMMENT    : '/*' { skipPast(LEXER, "*/"); SKIP(); } ;
WHITESPACES   : ( '\t' | '\n' | '\f' | '\r' | ' ' )+ { SKIP(); } ;
OTHER         : '\u0000'..'\u00FF' { QUARNSPLITTER->statement.takeSign(matched(LEXER)); SKIP(); } ;

fragment WORD   : LETTER ( LETTER | '$' )* ;
fragment LETTER : '0'..'9' | 'A'..'Z' | '_' | 'a'..'z' | '\u0080'..'\u00FF' ;
