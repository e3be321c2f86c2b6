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

/** Every cycle of recursive rules in a parser or walker needs a nesting guard. Add a text here for each new cycle. */
static const Shape NestedShapes[] = {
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

/** Parses the text on a stack of the given size. The parse may throw, but the parser must remain usable. */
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
    for (const Shape &shape : NestedShapes) {
        for (size_t levels : {30, 100, 300, 5000})
            parseOnStack(64, shape.text(levels));
    }
}

static void parseAndQueryNestedShapes() {
    for (ConnType kind : parsedKinds()) {
        std::unique_ptr<ZerudParser> parser = newRecentParser(kind);
        for (const Shape &shape : NestedShapes) {
            for (size_t levels : {30, 100, 5000}) {
                const std::string text = shape.text(levels);
                try {
                    parser->parse(text.data(), text.size());
                } catch (const std::invalid_argument &) {
                }
                const auto innermost = static_cast<uint32_t>(shape.start.size() + levels * shape.open.size());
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
    // This stack has a lower address than the main thread's stack, and usually a higher one than the stack of a thread
    // that is created later.
    GuardedStack stack(128);
    onCoroutine(stack, parseAndQueryNestedShapes);
    onStack(1024, [&] { onCoroutine(stack, parseAndQueryNestedShapes); });
}

/** The parser reads joins in a loop, but each join makes the tree one level deeper. */
TEST(SmallStack, IsNotOverflowedByJoins) {
    for (const char *join : {",a", " JOIN a"}) {
        const Shape shape = {"", "SELECT*FROM(", ")t" + repeated(join, 198)};
        parseOnStack(64, shape.text(10));
        parseOnStack(128, shape.text(30));
        parseOnStack(1024, shape.text(200));
    }
}

TEST(LargeStack, AllowsHundredsOfLevels) {
    const std::string text = Shape{"", "SELECT * FROM (", ") d"}.text(200);
    onStack(1024, [&] {
        for (ConnType kind : parsedKinds())
            EXPECT_NO_THROW(newRecentParser(kind)->parse(text.data(), text.size()));
    });
}
