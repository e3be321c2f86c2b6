#include <gtest/gtest.h>

#include "tests/OnStack.h"
#include "tests/ParsedKinds.h"
#include "tests/Repeated.h"
#include "tests/properties/EachDialect.h"

TEST_P(Properties, ASmallStackIsEnoughForOrdinaryStatements) {
    onStack(64, [this] {
        for (const Case &statement : collectedStatements())
            EXPECT_NO_THROW(statement.newParser()->parse(statement.text.c_str())) << statement.text;
    });
}

/** Each circle of rules in a parser or a walker needs its guard. A dialect with a circle of its own adds it here. */
static const Shape Nests[] = {
    {"SELECT ", "(", " a ", ")"},
    {"SELECT ", "f(", " a ", ")"},
    {"SELECT ", "a IN (", " a ", ")"},
    {"SELECT ", "CAST(", " a ", " AS INT)"},
    {"SELECT ", "NOT - ", " a ", ""},
    {"SELECT ", "a[", " a ", "]"},
    {"SELECT ", "f() OVER (ORDER BY ", " a ", ")"},
    {"SELECT ", "CASE WHEN ", " a ", " THEN 1 END"},
    {"SELECT ", "(SELECT ", " a ", ")"},
    {"", "(", " a ", " UNION SELECT 1)"},
    {"SELECT ", "1 UNION SELECT ", " a ", ""},
    {"", "WITH w AS (", " a ", ") SELECT 1"},
    {"SELECT * FROM ", "(", " a ", ")"},
    {"SELECT * FROM ", "(t JOIN ", " a ", " ON a)"},
    {"SELECT * FROM ", "t JOIN ", " a ", " ON a"},
    {"", "SELECT * FROM (", " a ", ") d"},
    {"", "DELETE t FROM (", " a ", ") d"},
    {"SELECT * FROM ", "f((SELECT * FROM ", " a ", "))"},
    {"", "BEGIN ", " a ", "; END"},
    {"BEGIN ", "DECLARE a INT; BEGIN ", " a ", "; END"},
    {"BEGIN ", "IF a THEN ", " a ", "; END IF"},
    {"BEGIN ", "IF a = 1 SELECT 1 ELSE ", " a ", ""},
    {"BEGIN ", "WHILE a LOOP ", " a ", "; END LOOP"},
    {"BEGIN ", "CASE WHEN a THEN ", " a ", "; END CASE"},
    {"", "CREATE PROCEDURE p() ", " a ", ""},
    {"CREATE ", "PROCEDURE p IS ", " a ", "; BEGIN NULL; END"},
    {"", "CREATE PACKAGE p AS ", " SELECT 1; PROCEDURE q; ", ""},
    {"SELECT * FROM ", "ONLY (", " a ", ")"},
};

/** Whether it throws or not, the object works on. */
static void parseOnStack(size_t kilobytes, const std::string &text) {
    for (ConnType kind : parsedKinds()) {
        std::unique_ptr<ZerudParser> parser = newRecentParser(kind);
        onStack(kilobytes, [&] {
            try {
                parser->parse(text.data(), text.size());
            } catch (const std::invalid_argument &) {
            }
            EXPECT_TRUE(parser->parse("SELECT a FROM t"));
        });
    }
}

TEST(SmallStack, IsNotOverflowedByNesting) {
    for (const Shape &nest : Nests) {
        for (size_t levels : {30, 100, 300, 5000})
            parseOnStack(64, nest.text(levels));
    }
}

static void parseAndAskAboutNests() {
    for (ConnType kind : parsedKinds()) {
        std::unique_ptr<ZerudParser> parser = newRecentParser(kind);
        for (const Shape &nest : Nests) {
            for (size_t levels : {30, 100, 5000}) {
                const std::string text = nest.text(levels);
                try {
                    parser->parse(text.data(), text.size());
                } catch (const std::invalid_argument &) {
                }
                const auto innermost = static_cast<uint32_t>(nest.start.size() + levels * nest.open.size());
                parser->findPossibleIdents("", innermost);
                parser->getOutline(innermost);
            }
        }
        EXPECT_TRUE(parser->parse("SELECT * FROM (SELECT (SELECT f(a) FROM t) b) d"));
    }
}

TEST(CoroutineStack, IsNotOverflowedByNesting) {
    if (IsSanitized)
        GTEST_SKIP() << "the sanitizer cannot follow an exception on a stack that it does not know";
    // This one lies below the stack of the first thread, and usually above that of a thread made later.
    GuardedStack stack(128);
    onCoroutine(stack, parseAndAskAboutNests);
    onStack(1024, [&] { onCoroutine(stack, parseAndAskAboutNests); });
}

/** The parser reads these in a loop, but each join makes the tree a level deeper. */
TEST(SmallStack, IsNotOverflowedByJoins) {
    for (const char *join : {",a", " JOIN a"}) {
        const Shape nest = {"", "SELECT*FROM(", ")t" + repeated(join, 198)};
        parseOnStack(64, nest.text(10));
        parseOnStack(128, nest.text(30));
        parseOnStack(1024, nest.text(200));
    }
}

TEST(LargeStack, HoldsHundredsOfLevels) {
    const std::string text = Shape{"", "SELECT * FROM (", ") d"}.text(200);
    onStack(1024, [&] {
        for (ConnType kind : parsedKinds())
            EXPECT_NO_THROW(newRecentParser(kind)->parse(text.data(), text.size()));
    });
}
