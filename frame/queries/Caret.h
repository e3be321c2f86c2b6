#pragma once

#include <string_view>

#include "frame/model/Anchor.h"
#include "frame/model/Identifier.h"
#include "frame/queries/TokenList.h"

/** Where the next word would land, and the name that is asked for there. */
struct Caret {
    /**
     * The last word or sign that begins before the caret: typing goes on with it, or adds a word behind it. In front of
     * a statement it is the statement's first word. Empty when the text has no words.
     */
    Anchor anchor;

    /** What names are looked up by, if there is anything: what `findWord` finds or the host gives. */
    Identifier word;

    /** The host gave the word: it asks for what has exactly this name, if anything has. */
    bool isWordGiven = false;

    /** A period stands before the caret or before the word being typed. */
    bool afterPeriod = false;
};

/** The anchor at `place`, a position in the parsed text. `tokens` may be null. */
Anchor findAnchor(const TokenList *tokens, const char *place);

/**
 * The name before the period, `o` in `o.|` and in `o.cu|`, else the word whose inside or end `place` touches; empty
 * when there is neither. `afterPeriod` tells whether there is a period. `tokens` may be null.
 */
std::string_view findWord(const TokenList *tokens, const char *place, bool &afterPeriod);
