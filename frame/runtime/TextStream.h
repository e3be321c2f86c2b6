#pragma once

#include <string_view>

#include <antlr3.h>

/** Creates a lexer's input in the current arena. `text` is not copied, and must be shorter than 4 GB. */
pANTLR3_INPUT_STREAM newTextStream(std::string_view text);

/** Like `newTextStream`, but the lexer sees ASCII letters in upper case, so keywords match in any case and locale. */
pANTLR3_INPUT_STREAM newUpperCaseStream(std::string_view text);
