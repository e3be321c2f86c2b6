#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "frame/ConnType.h"

/** A name normalized for comparison. `std::nullopt` means that there is no name, which differs from an empty name. */
using Identifier = std::optional<std::string>;

/** Which quotes may enclose an identifier. */
enum class QuoteRules {
    Name, ///< only the server's identifier quotes: "a", `a`, [a]
    Alias ///< string quotes as well, as in `SELECT 1 AS 'a'`; also used for loop variables
};

/**
 * Returns `text` without its quotes. For Oracle and Snowflake, an unquoted name is converted to upper case. A null view
 * yields `std::nullopt`.
 */
Identifier normalizeIdentifier(std::string_view text, ConnType connType, QuoteRules rules);

/** True if both names are present and the server treats them as the same name. */
bool identifierEquals(const Identifier &a, const Identifier &b, ConnType connType);

/** Returns a key for hash tables and sets: two names have the same key if the server treats them as the same name. */
std::string identifierKey(std::string name, ConnType connType);

/**
 * True for identifier quotes with nothing between them: `""`, ``` `` ```, `[]`. An editor that closes quotes by itself
 * leaves them where a name is about to be typed, so they count as no name.
 */
bool isEmptyName(std::string_view text);

/** True if `text` is enclosed in `open` and `close`. */
bool isQuoted(std::string_view text, char open, char close);

/**
 * Writes `quoted`, which must satisfy `isQuoted`, to `target` without its quotes, and collapses each doubled closing
 * quote in it to one. Returns the number of characters written. `target` may point to `quoted` itself.
 */
size_t writeUnquoted(std::string_view quoted, char *target);

/** Like `writeUnquoted`, but writes to a string. If `text` is not quoted, returns false and leaves `unquoted` alone. */
bool copyUnquoted(std::string_view text, char open, char close, std::string &unquoted);
