#include "frame/model/Identifier.h"

#include "frame/ConnType.h"
#include "frame/model/Ascii.h"

/** How a server kind quotes names: each character opens a quoted form, `[` is closed by `]`. */
struct QuoteForms {
    int connType;
    std::string_view names;
    std::string_view aliases;
};

static constexpr QuoteForms Forms[] = {
    {ConnMySQL, "`", "\"`'"},    {ConnPostgreSQL, "\"", "\"'"}, {ConnOracle, "\"", "\"'"},
    {ConnSQLite, "\"`", "\"`'"}, {ConnMSSQL, "\"[", "\"['"},    {ConnSnowflake, "\"", "\"'"},
};

static bool foldsToUpper(int connType) {
    return connType == ConnOracle || connType == ConnSnowflake;
}

bool copyUnquoted(std::string_view text, char open, char close, std::string &unquoted) {
    if (text.size() < 2 || text.front() != open || text.back() != close)
        return false;
    unquoted.clear();
    std::string_view inner = text.substr(1, text.size() - 2);
    for (size_t i = 0; i < inner.size(); ++i) {
        unquoted += inner[i];
        if (inner[i] == close && i + 1 < inner.size() && inner[i + 1] == close)
            ++i;
    }
    return true;
}

Identifier normalizeIdentifier(std::string_view text, int connType, bool alsoSingleQuotes) {
    if (text.data() == nullptr)
        return std::nullopt;
    std::string name;
    for (const QuoteForms &forms : Forms) {
        if (forms.connType != connType)
            continue;
        for (char open : alsoSingleQuotes ? forms.aliases : forms.names) {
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

bool identifierEquals(const Identifier &a, const Identifier &b, int connType) {
    if (!a || !b)
        return false;
    return foldsToUpper(connType) ? *a == *b : equalsIgnoreCase(*a, *b);
}

std::string identifierKey(std::string name, int connType) {
    if (!foldsToUpper(connType)) {
        for (char &c : name)
            c = asciiUpper(c);
    }
    return name;
}
