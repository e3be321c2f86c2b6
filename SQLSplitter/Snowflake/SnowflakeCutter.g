lexer grammar SnowflakeCutter;

options { language=C; }

@lexer::includes {
#include "SQLSplitter/Snowflake/ZerudSplitterSnowflake.h"
}

DELIMITER     : ';' { if (QUARNSPLITTER->statement.holdsDelimiter()) SKIP(); } ;
IDENT         : ( '.' | ':' | '@' )? WORD
                { QUARNSPLITTER->statement.checkKeyword(textBefore(LEXER), matched(LEXER), textAhead(LEXER)); }
                ' '* { SKIP(); } ; // With the blanks it saves a token for most words.
IDENT_QUOTED  : '"' { QUARNSPLITTER->statement.checkSign("\""); skipPast(LEXER, "\""); SKIP(); } ;
STRING        : '\'' { QUARNSPLITTER->statement.checkSign("'"); skipPastEscaped(LEXER, '\''); SKIP(); } ;
STRING_DOLLAR : '$' { QUARNSPLITTER->statement.checkSign("$"); skipDollarQuoted(LEXER); SKIP(); } ;
SL_COMMENT    : '--' { skipLine(LEXER); SKIP(); }
              | '//' { if (!skipAddress(LEXER)) skipLine(LEXER); SKIP(); } ;
ML_COMMENT    : '/*' { skipPast(LEXER, "*/"); SKIP(); } ;
WHITESPACES   : ( '\t' | '\n' | '\f' | '\r' | ' ' )+ { SKIP(); } ;
OTHER         : '\u0000'..'\u00FF' { QUARNSPLITTER->statement.checkSign(matched(LEXER)); SKIP(); } ;

fragment WORD   : LETTER ( LETTER | '$' )* ;
fragment LETTER : '0'..'9' | 'A'..'Z' | '_' | 'a'..'z' | '\u0080'..'\u00FF' ;
