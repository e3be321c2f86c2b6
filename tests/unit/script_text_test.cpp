#include <gtest/gtest.h>

#include "frame/text/ScriptText.h"

TEST(ScriptText, ComparesWholeWords) {
    EXPECT_TRUE(isWord("bEgIn", "BEGIN"));
    EXPECT_FALSE(isWord("begins", "BEGIN"));
    EXPECT_FALSE(isWord("a", "!")) << "case folding applies only to letters";
    EXPECT_EQ(firstWord("else"), "else");
    EXPECT_EQ(firstWord("else(a)"), "else");
    EXPECT_EQ(firstWord("else\xC3\xA9_1$ b"), "else\xC3\xA9_1$");
    EXPECT_EQ(firstWord(" else"), "");
}

TEST(ScriptText, DetectsTheStartAndEndOfALine) {
    EXPECT_TRUE(endsAtLineStart(""));
    EXPECT_TRUE(endsAtLineStart("a\r \t"));
    EXPECT_FALSE(endsAtLineStart("\n a "));
    EXPECT_TRUE(startsAtLineEnd(" \t"));
    EXPECT_TRUE(startsAtLineEnd(" \r\na"));
    EXPECT_FALSE(startsAtLineEnd(" a\n"));
}

TEST(ScriptText, SkipsComments) {
    unsigned all = DashComments | SlashComments | HashComments | NestedComments;
    struct {
        const char *text;
        unsigned comments;
        const char *rest;
    } cases[] = {
        {" \n else", 0, "else"},
        {"-- a\r-- b\n else", DashComments, "else"},
        {"// a\n# b\n/* c */ else", all, "else"},
        {"# a\nelse", DashComments, "# a\nelse"},
        {"/* a /* b */ c */ else", BlockComments, "c */ else"},
        {"/* a /* b */ c */ else", NestedComments, "else"},
        {"/* a /*/ b */ c */ else", NestedComments, "else"},
        {"/*/ a */else", BlockComments, "else"},
        {"/* a", all, ""},
        {"-- a", all, ""},
        {"/", all, "/"},
    };
    for (const auto &tried : cases)
        EXPECT_EQ(afterComments(tried.text, tried.comments), tried.rest) << tried.text;
}

TEST(ScriptText, FindsTheEndOfQuotedText) {
    EXPECT_EQ(after("a;' b", "'"), " b");
    EXPECT_EQ(after("a;", "'"), "");
    EXPECT_EQ(afterEscaped(R"(a\' b\\' c)", '\''), " c");
    EXPECT_EQ(afterEscaped(R"(a\)", '\''), "");
}

TEST(ScriptText, ComparesTheWholeCharacterThatDelimitsAString) {
    struct {
        std::string_view text, rest;
    } cases[] = {
        {"'!it's'!!' a", " a"},
        {"'(it's(')' a", " a"},
        {"'\xC2\xA3it's\xC2\xA2'\xC2\xA3' a", " a"},                      // UTF-8, two bytes
        {"'\xE2\x82\xAC'\xE2\x82\xAC' a", " a"},                          // three
        {"'\xF0\x9F\x98\x80'\xF0\x9F\x98\x81'\xF0\x9F\x98\x80' a", " a"}, // four
        {"'\xA3it's\xA3' a", " a"},                                       // Latin-1
        {"'\xDC\xA7 5\xDC' a", " a"},                                     // Latin-1 that starts like UTF-8
        {"'\xE2\x82", ""},                                                // cut in the middle of the character
    };
    for (const auto &tried : cases)
        EXPECT_EQ(afterCustomQuotes(tried.text), tried.rest) << tried.text;
}

TEST(ScriptText, DistinguishesClosedFromUnclosedAtTheEndOfTheText) {
    struct {
        std::string_view closed, open;
    } cases[] = {
        {after("a*/", "*/"), after("a*", "*/")},
        {afterQuoted("it''s'", '\''), afterQuoted("it''", '\'')},
        {afterQuotedEscaped(R"(a''\'')", '\''), afterQuotedEscaped(R"(a''\')", '\'')},
        {afterCustomQuotes("'[it's]'"), afterCustomQuotes("'[it's]")},
        {afterDollarQuoted("$a$ $$ $a$"), afterDollarQuoted("$a$ $$")},
        {afterNestedComment("/* a */ */"), afterNestedComment("/* a */")},
    };
    for (const auto &rest : cases) {
        EXPECT_TRUE(rest.closed.empty() && isClosed(rest.closed)) << &rest - cases;
        EXPECT_TRUE(rest.open.empty() && !isClosed(rest.open)) << &rest - cases;
    }
}
