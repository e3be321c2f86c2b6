#include "tests/properties/EachDialect.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "frame/text/ScriptText.h"

static std::vector<const Dialect *> allDialects() {
    std::vector<const Dialect *> dialects;
    for (const Dialect &dialect : Dialect::all())
        dialects.push_back(&dialect);
    return dialects;
}

INSTANTIATE_TEST_SUITE_P(Each, Properties, testing::ValuesIn(allDialects()),
                         [](const auto &info) { return info.param->name; });

std::vector<Case> Properties::collectedStatements() const {
    std::set<std::filesystem::path> files;
    for (const auto &entry : std::filesystem::recursive_directory_iterator(TESTS "/statements")) {
        if (entry.path().extension() == ".txt")
            files.insert(entry.path());
    }
    std::vector<Case> found;
    for (const auto &file : files) {
        for (const Case &written : readCases(file)) {
            for (const Case &statement : written.inEachDialect()) {
                if (statement.dialect == GetParam()->kind)
                    found.push_back(statement);
            }
        }
    }
    return found;
}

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
