/*
 * Strips quotes from names and compares them by the rules of each server. `normalizeIdentifier`
 * comes first: its result is what `identifierEquals` and `identifierKey` expect, since they
 * neither remove quotes nor fold case for Oracle and Snowflake. Those two functions must agree on
 * which names are equal.
 */
#include "frame/model/Identifier.h"

#include "frame/ConnType.h"
#include "frame/text/Ascii.h"

/** The opening quotes that a server accepts for names and for aliases. `[` is closed by `]`, any other by itself. */
struct QuoteForms {
    ConnType connType;
    std::string_view names;
    std::string_view aliases;
};

static constexpr QuoteForms Forms[] = {
    {ConnMySQL, "`", "\"`'"},    {ConnPostgreSQL, "\"", "\"'"}, {ConnOracle, "\"", "\"'"},
    {ConnSQLite, "\"`", "\"`'"}, {ConnMSSQL, "\"[", "\"['"},    {ConnSnowflake, "\"", "\"'"},
};

static bool foldsToUpper(ConnType connType) {
    return connType == ConnOracle || connType == ConnSnowflake;
}

bool isEmptyName(std::string_view text) {
    return text == "\"\"" || text == "``" || text == "[]";
}

bool isQuoted(std::string_view text, char open, char close) {
    return text.size() >= 2 && text.front() == open && text.back() == close;
}

size_t writeUnquoted(std::string_view quoted, char *target) {
    const char close = quoted.back();
    const std::string_view inner = quoted.substr(1, quoted.size() - 2);
    size_t size = 0;
    // Writing never overtakes reading, which is what allows work in place. `"a""b"` has the inner
    // text `a""b`; the second quote of the pair is skipped, leaving `a"b` and a size of 3.
    for (size_t i = 0; i < inner.size(); ++i) {
        target[size++] = inner[i];
        if (inner[i] == close && i + 1 < inner.size() && inner[i + 1] == close)
            ++i;
    }
    return size;
}

bool copyUnquoted(std::string_view text, char open, char close, std::string &unquoted) {
    if (!isQuoted(text, open, close))
        return false;
    // Without its quotes the text can only shrink further, so this size is enough; the second call
    // trims it.
    unquoted.resize(text.size() - 2);
    unquoted.resize(writeUnquoted(text, unquoted.data()));
    return true;
}

Identifier normalizeIdentifier(std::string_view text, ConnType connType, QuoteRules rules) {
    if (text.data() == nullptr)
        return std::nullopt;
    std::string name;
    for (const QuoteForms &forms : Forms) {
        if (forms.connType != connType)
            continue;
        for (char open : rules == QuoteRules::Alias ? forms.aliases : forms.names) {
            // Returning here keeps the case of a quoted name: for Oracle, `"emp"` stays `emp`,
            // while a bare `emp` becomes `EMP` below.
            if (copyUnquoted(text, open, open == '[' ? ']' : open, name))
                return name;
        }
    }
    name = text;
    if (foldsToUpper(connType)) {
        for (char &c : name)
            c = asciiUpper(c);
    }
    return name;
}

bool identifierEquals(const Identifier &a, const Identifier &b, ConnType connType) {
    if (!a || !b)
        return false;
    // An exact comparison suffices after folding, and keeps a quoted `emp` apart from `EMP`.
    return foldsToUpper(connType) ? *a == *b : equalsIgnoreCase(*a, *b);
}

std::string identifierKey(std::string name, ConnType connType) {
    if (!foldsToUpper(connType)) {
        for (char &c : name)
            c = asciiUpper(c);
    }
    return name;
}
