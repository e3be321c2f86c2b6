#pragma once

#include <string_view>

#include "frame/model/CodeScope.h"
#include "frame/queries/TokenList.h"

/** Where a word would land that is typed at a place of the text. */
struct Caret {
    /**
     * The last word or sign that begins before the caret: typing goes on with it, or adds a word after it. On the
     * first character of a statement or query it is the first word of that. Empty when the text has no words.
     */
    Anchor anchor;

    /** The innermost scope there; null between statements, and in one that the parser has passed over. */
    const CodeScope *scope = nullptr;

    /** The anchor is a name that is being typed: the caret stands inside it or right after it. */
    bool isTyping = false;

    /** A name or keyword begins right at the caret. */
    bool isBeforeName = false;

    /** What the qualifier of `c.|` or `c.it|` is, if the caret is in a FROM clause and outside of join conditions. */
    enum class Qualifier {
        Schema,          ///< it begins a table's name: `FROM shop.|`. Also the value when there is no qualifier.
        Element,         ///< it is in a function's arguments or in a clause after a table: `FROM carts c, f(c.|)`
        ElementOrSchema, ///< both are possible: `CROSS APPLY c.|`, `CROSS APPLY dbo.|`
    };
    Qualifier qualifier = Qualifier::Schema;
};

/** The caret at `place`, a position in the parsed text that `statement` answers for. `tokens` may be null. */
Caret findCaret(const TokenList *tokens, const char *place, const CodeScope &statement);

/** True when `place` lies not in `statement` but in a neighbour of it that the parser has passed over. */
bool isInNeighbour(const TokenList *tokens, const char *place, const CodeScope &statement);

/**
 * The token under the caret; on a separator and right after a period, the nearest one before that is no separator.
 * Empty in the token that begins `text`, and after a star. `afterPeriod` tells whether the token before the caret's
 * own is a period. `tokens` may be null.
 */
std::string_view findWord(const TokenList *tokens, std::string_view text, const char *place, bool &afterPeriod);
