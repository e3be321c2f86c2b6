#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "frame/ConnType.h"

/** A name in the form in which names are compared; none is a name that was not given, unlike an empty one. */
using Identifier = std::optional<std::string>;

/**
 * `text` without its quotes; Oracle and Snowflake raise a name without quotes to upper case. A text without data
 * gives none. Aliases and loop variables may also stand in the quotes of a string: `alsoSingleQuotes`.
 */
Identifier normalizeIdentifier(std::string_view text, ConnType connType, bool alsoSingleQuotes);

/** True when both are given and this server takes them for the same name. */
bool identifierEquals(const Identifier &a, const Identifier &b, ConnType connType);

/** A text that is the same for all names that this server takes for the same: for looking them up in a table. */
std::string identifierKey(std::string name, ConnType connType);

/** Whether `text` stands between `open` and `close`. */
bool isQuoted(std::string_view text, char open, char close);

/**
 * Writes a text that `isQuoted` without its quotes, and makes one of each doubled closing quote inside. Gives the
 * number of characters written. `target` may be the text itself.
 */
size_t writeUnquoted(std::string_view quoted, char *target);

/** The same into a string. If the text is not quoted, `unquoted` stays as it is and the answer is false. */
bool copyUnquoted(std::string_view text, char open, char close, std::string &unquoted);
