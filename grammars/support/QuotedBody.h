#pragma once

#include <antlr3.h>

#include "frame/model/CompoundStmt.h"
#include "frame/text/Quotes.h"

class ZerudParser;

/* For the dialects that write the body of a routine as a string. `QuotedBodyParser` tells the way of such a body. */

/** For a lexer: how quotes are written in its text, which may be a body. There a string may also start with \'. */
const Quotes &quotesOf(pANTLR3_LEXER lexer);

/**
 * For a lexer: ends the current token after the string that its first quote opens, as wide as quotes are in this text.
 * Letters may stand before that: E'a'. False when the text ends before the closer. Not for dollar quotes.
 */
bool skipString(pANTLR3_LEXER lexer, Quoting quoting);

/** For a walker: parses the body in `literal`, a whole string, and makes its statements those of `program`. */
void adoptQuotedBody(ZerudParser *owner, CompoundStmt *program, std::string_view literal);
