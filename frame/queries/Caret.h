#pragma once

#include <string_view>

#include "frame/TokenList.h"
#include "frame/model/Anchor.h"

/** Where the next word would land: what the words around a caret say about it. */
struct Caret {
    /**
     * What begins last before the caret: typing goes on with it or adds a word behind it. In front of a statement it is
     * the statement's first word. Empty when the text has no words.
     */
    Anchor anchor;

    /**
     * What names are looked up by: the name before the period, `o` in `o.|` and in `o.cu|`, else the word being typed.
     * Empty when the caret touches neither the inside nor the end of a word.
     */
    std::string_view word;

    /** The host gave the word: it asks for what has exactly this name, if anything has. */
    bool isWordGiven = false;

    /** A period stands before the caret or before the word being typed. */
    bool afterPeriod = false;
};

/** Reads the words around `place`, a position in the parsed text. `tokens` may be null. */
Caret findCaret(const TokenList *tokens, const char *place);
