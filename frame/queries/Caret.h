#pragma once

#include <string_view>

#include "frame/model/CodeScope.h"
#include "frame/queries/TokenList.h"

/** The syntactic context of a caret: where a word typed there would belong. */
struct Caret {
    /**
     * The last visible token that starts before the caret. Typing either extends this token or adds a word after it. If
     * the caret is at the very start of a statement or query, the anchor is that statement's or query's first token
     * instead. Empty if the text has no visible tokens.
     */
    Anchor anchor;

    /** The innermost scope at the caret; null between statements, and in a statement that the parser skipped. */
    const CodeScope *scope = nullptr;

    /** The anchor is a name that is being typed: the caret is inside it or directly after it. */
    bool isTyping = false;

    /** A name or keyword starts exactly at the caret. */
    bool isBeforeName = false;

    /** What `c` can be in `c.|` or `c.it|`, when the caret is in a FROM clause but not in a join condition. */
    enum class Qualifier {
        Schema,          ///< part of a table name: `FROM shop.|`; also used if there is no qualifier
        JoinedSchema,    ///< the same directly after JOIN: `FROM shop.carts JOIN shop.|items`
        Element,         ///< a FROM element, in arguments or in a clause after a table: `FROM carts c, f(c.|)`
        ElementOrSchema, ///< either of the two: `CROSS APPLY c.|`, `CROSS APPLY dbo.|`
    };
    Qualifier qualifier = Qualifier::Schema;
};

/** Analyses the caret at `position`. `statement` is what `findStmt` returns for it. `tokens` may be null. */
Caret findCaret(const TokenList *tokens, const char *position, const CodeScope &statement);

/** True if `position` is not in `statement` but in an adjacent statement that the parser skipped. */
bool isInNeighbour(const TokenList *tokens, const char *position, const CodeScope &statement);

/**
 * Returns the token at the caret. If the caret is on a separator, in an empty name or directly after a period, returns
 * the nearest earlier token that is not a separator. The result is empty in the token at the very start of `text`, and
 * after a star. `afterPeriod` is set to whether a period precedes the token at the caret. `tokens` may be null.
 */
std::string_view findWord(const TokenList *tokens, std::string_view text, const char *position, bool &afterPeriod);
