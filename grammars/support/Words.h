#pragma once

#include <initializer_list>
#include <string_view>

#include <antlr3.h>

/** The characters of a token in the parsed text itself; empty for the end of the text and for made-up tokens. */
std::string_view textOf(pANTLR3_COMMON_TOKEN token);

/** True when the token is `word`, in any case. For words that are keywords only in their place, such as VIEW. */
bool isWord(pANTLR3_COMMON_TOKEN token, std::string_view word);

/** True when the token is one of `words`, in any case. */
bool isOneOf(pANTLR3_COMMON_TOKEN token, std::initializer_list<std::string_view> words);
