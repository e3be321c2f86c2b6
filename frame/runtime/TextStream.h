#pragma once

#include <string_view>

#include <antlr3.h>

/** The input of a lexer, in the arena in use. It reads `text` where it lies, which is shorter than 4 GB. */
pANTLR3_INPUT_STREAM newTextStream(std::string_view text);

/** The same, but it looks ahead in upper case, by ASCII rules: keywords match in any case, whatever the locale. */
pANTLR3_INPUT_STREAM newUpperCaseStream(std::string_view text);
