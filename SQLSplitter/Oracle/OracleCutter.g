lexer grammar OracleCutter;

options { language=C; }

tokens { LAST_SEMICOLON; }

@lexer::includes {
#include "SQLSplitter/Oracle/ZerudSplitterOracle.h"
}

DELIMITER    : ';' { if (QUARNSPLITTER->statement.holdsDelimiter(textAhead(LEXER))) SKIP();
                     else if (QUARNSPLITTER->statement.keepsSemicolon()) $type = LAST_SEMICOLON; } ;
LAST_LINE    : ( '.' | '/' ) { if (QUARNSPLITTER->endsAtSlash(LEXER)) $type = DELIMITER; else SKIP(); } ;
IDENT        : ( '.' | ':' | '@' | '&' )? WORD { QUARNSPLITTER->checkKeyword(LEXER); SKIP(); } ;
LABEL        : '<<' ' '* WORD? { SKIP(); } ;
RANGE        : '..' { SKIP(); } ; // 1..n
IDENT_QUOTED : '"' { if (!QUARNSPLITTER->statement.isForeign()) skipPast(LEXER, "\""); SKIP(); } ;
STRING       : '\'' { if (!QUARNSPLITTER->statement.isForeign()) skipPast(LEXER, "'"); SKIP(); } ;
SL_COMMENT   : '--' { skipLine(LEXER); SKIP(); } ;
ML_COMMENT   : '/*' { skipPast(LEXER, "*/"); SKIP(); } ;
LINE_END     : ( '\n' | '\r' ) { QUARNSPLITTER->statement.checkLineEnd(); SKIP(); } ;
WHITESPACES  : ( '\t' | '\f' | ' ' )+ { SKIP(); } ;
OTHER        : '\u0000'..'\u00FF' { SKIP(); } ;

fragment WORD : ( '#' | '$' | '0'..'9' | 'A'..'Z' | '_' | 'a'..'z' | '\u0080'..'\u00FF' )+ ;
