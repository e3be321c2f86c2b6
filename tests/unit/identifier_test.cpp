#include <gtest/gtest.h>

#include "frame/AbstractZerudParser.h"
#include "frame/model/Identifier.h"

static constexpr QuoteRules Name = QuoteRules::Name;
static constexpr QuoteRules Alias = QuoteRules::Alias;

struct Written {
    ConnType kind;
    QuoteRules rules;
    const char *text;
    const char *name;
};

TEST(Identifier, IsComparedWithoutItsQuotes) {
    static constexpr Written table[] = {
        {ConnMySQL, Name, "aB", "aB"},        {ConnMySQL, Name, "``", ""},         {ConnMySQL, Name, "`", "`"},
        {ConnMySQL, Name, "`a``b`", "a`b"},   {ConnMySQL, Name, "`a`b`", "a`b"},   {ConnMySQL, Name, "```", "`"},
        {ConnMySQL, Name, "\"a\"", "\"a\""},  {ConnMySQL, Alias, "\"a\"", "a"},    {ConnMySQL, Alias, "'a'", "a"},
        {ConnPostgreSQL, Name, "`a`", "`a`"}, {ConnPostgreSQL, Alias, "'a'", "a"}, {ConnOracle, Name, "i\xE9", "I\xE9"},
        {ConnOracle, Name, "\"abc\"", "abc"}, {ConnOracle, Alias, "'abc'", "abc"}, {ConnOracle, Name, "'abc'", "'ABC'"},
        {ConnSQLite, Name, "`a`", "a"},       {ConnMSSQL, Name, "[a]]b]", "a]b"},  {ConnMSSQL, Name, "[a[[b]", "a[[b"},
        {ConnMSSQL, Name, "[a[", "[a["},      {ConnMSSQL, Name, "\"a\"", "a"},     {ConnSnowflake, Name, "abc", "ABC"},
    };
    for (const Written &written : table) {
        Identifier found = normalizeIdentifier(written.text, written.kind, written.rules);
        EXPECT_EQ(found, Identifier(written.name)) << written.kind << ' ' << written.text;
    }
    EXPECT_EQ(normalizeIdentifier({}, ConnMySQL, Name), std::nullopt);
}

TEST(Identifier, IsCaseInsensitiveOnMostServers) {
    EXPECT_TRUE(identifierEquals("ab_i", "AB_I", ConnMySQL));
    EXPECT_FALSE(identifierEquals("ab", "AB", ConnOracle));
    EXPECT_FALSE(identifierEquals("ab", "abc", ConnMySQL));
    EXPECT_FALSE(identifierEquals("a`", "a@", ConnMySQL));
    EXPECT_TRUE(identifierEquals("", "", ConnOracle));
    EXPECT_FALSE(identifierEquals("", std::nullopt, ConnMySQL));
    EXPECT_FALSE(identifierEquals(std::nullopt, std::nullopt, ConnMySQL));
}

TEST(Identifier, IsDequotedForHosts) {
    struct {
        const char *source;
        bool quoted;
        const char *target;
    } table[] = {
        {"\"a\"\"b\"", true, "a\"b"}, {"\"\"", true, ""},    {"\"\"\"", true, "\""}, {"\"", false, "\""},
        {"\"a", false, "\"a"},        {"`a`", false, "`a`"}, {"", false, ""},
    };
    for (const auto &given : table) {
        std::string target(std::string(given.source).size() + 1, '#');
        EXPECT_EQ(iDequote(target.data(), given.source, '"'), given.quoted) << given.source;
        EXPECT_STREQ(target.c_str(), given.target);
    }
    char untouched = '#';
    EXPECT_FALSE(iDequote(&untouched, nullptr, '"'));
    EXPECT_FALSE(iDequote(nullptr, "a", '"'));
    EXPECT_EQ(untouched, '#');
}
