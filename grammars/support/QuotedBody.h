#pragma once

#include <antlr3.h>

#include "frame/model/CompoundStmt.h"
#include "frame/text/Quotes.h"

class ZerudParser;

/* Helpers for the dialects in which a routine body is a string literal. `QuotedBodyParser` describes the process. */

/** For lexers: returns how quotes are escaped in the input. In a quoted body, a string may also start with \'. */
const Quotes &quotesOf(pANTLR3_LEXER lexer);

/**
 * For lexers: extends the current token through the string that its first quote opens, allowing for the escaping of any
 * enclosing strings. The quote may have a prefix: E'a'. Returns false if the string is unclosed. Does not handle dollar
 * quotes.
 */
bool skipString(pANTLR3_LEXER lexer, Quoting quoting);

/** For walkers: parses the body in `literal`, which includes its quotes, and adds the statements to `program`. */
void adoptQuotedBody(ZerudParser *owner, CompoundStmt *program, std::string_view literal);
