lexer grammar MySQLCutter;

options { language=C; }

tokens { COMMAND; DELIMITER; }

@lexer::includes {
#include "SQLSplitter/MySQL/ZerudSplitterMySQL.h"
}

IDENT : ( '.' | '@' )? WORD {
    if (QUARNSPLITTER->takesCommand(LEXER)) $type = QUARNSPLITTER->statement.hasBegun() ? DELIMITER : COMMAND;
    else if (QUARNSPLITTER->takesDelimiter(LEXER)) $type = DELIMITER;
    else { QUARNSPLITTER->takeWord(LEXER); SKIP(); }
} ;

IDENT_QUOTED : '`' { QUARNSPLITTER->statement.takeSymbol('`'); skipPast(LEXER, "`"); SKIP(); } ;
STRING       : '\'' { QUARNSPLITTER->statement.takeSymbol('\''); skipPastEscaped(LEXER, '\''); SKIP(); }
             | '"' { QUARNSPLITTER->statement.takeSymbol('"'); skipPastEscaped(LEXER, '"'); SKIP(); } ;

ML_COMMENT      : '/*' { skipPast(LEXER, "*/"); SKIP(); } ;
VERSION_COMMENT : '/*!' ( '0'..'9' )* { QUARNSPLITTER->statement.inVersionComment = true; SKIP(); } ;
WHITESPACES     : ( '\t' | '\n' | '\f' | '\r' | ' ' )+ { SKIP(); } ;

// Comments to the end of the line start here: # and -- may be delimiters as well.
OTHER : '\u0000'..'\u00FF' {
    if (QUARNSPLITTER->takesDelimiter(LEXER)) $type = DELIMITER;
    else { QUARNSPLITTER->takeSymbol(LEXER); SKIP(); }
} ;

// Without $, so that END is a word in END$$.
fragment WORD : ( '0'..'9' | 'A'..'Z' | '_' | 'a'..'z' | '\u0080'..'\u00FF' )+ ;
