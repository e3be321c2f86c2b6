#include "tests/Tokens.h"

#include "frame/text/ScriptText.h"

size_t skipWhitespace(const Case &statement, size_t from) {
    unsigned comments = statement.dialect == ConnMySQL ? SpacedDashComments | HashComments : DashComments;
    comments |= statement.dialect == ConnSnowflake ? SlashComments | BlockComments : BlockComments;
    return statement.text.size() - afterComments(std::string_view(statement.text).substr(from), comments).size();
}

size_t endOfToken(const Case &statement, size_t from) {
    const std::string_view ahead = std::string_view(statement.text).substr(from + 1);
    const char first = statement.text[from];
    const bool escapes = statement.dialect == ConnMySQL || statement.dialect == ConnSnowflake;
    std::string_view rest = ahead;
    if (first == '\'' || first == '"' || first == '`')
        rest = escapes ? afterQuotedEscaped(ahead, first) : afterQuoted(ahead, first);
    else if (first == '[' && (statement.dialect == ConnMSSQL || statement.dialect == ConnSQLite))
        rest = afterQuoted(ahead, ']');
    else if (isWordCharacter(first))
        rest = ahead.substr(firstWord(ahead).size());
    return statement.text.size() - rest.size();
}
