#include <gtest/gtest.h>

#include "tests/OnStack.h"
#include "tests/ParsedKinds.h"
#include "tests/Repeated.h"
#include "tests/yardsticks/Statements.h"

TEST(SmallStack, IsEnoughForOrdinaryStatements) {
    onStack(64, [] {
        for (const Case &statement : collectedStatements())
            EXPECT_NO_THROW(statement.newParser()->parse(statement.text.c_str())) << statement.text;
    });
}

/** `start`, then `open` some times, and `close` as often. */
struct Nest {
    std::string start, open, close;

    std::string text(size_t levels) const { return start + repeated(open, levels) + " a " + repeated(close, levels); }
};

/** Each circle of rules in a parser or a walker needs its guard. A dialect with a circle of its own adds it here. */
static const Nest Nests[] = {
    {"SELECT ", "(", ")"},
    {"SELECT ", "f(", ")"},
    {"SELECT ", "a IN (", ")"},
    {"SELECT ", "CAST(", " AS INT)"},
    {"SELECT ", "NOT - ", ""},
    {"SELECT ", "a[", "]"},
    {"SELECT ", "f() OVER (ORDER BY ", ")"},
    {"SELECT ", "CASE WHEN ", " THEN 1 END"},
    {"SELECT ", "(SELECT ", ")"},
    {"", "(", " UNION SELECT 1)"},
    {"SELECT ", "1 UNION SELECT ", ""},
    {"", "WITH w AS (", ") SELECT 1"},
    {"SELECT * FROM ", "(", ")"},
    {"SELECT * FROM ", "(t JOIN ", " ON a)"},
    {"SELECT * FROM ", "t JOIN ", " ON a"},
    {"", "SELECT * FROM (", ") d"},
    {"", "BEGIN ", "; END"},
    {"BEGIN ", "DECLARE a INT; BEGIN ", "; END"},
    {"BEGIN ", "IF a THEN ", "; END IF"},
    {"BEGIN ", "IF a = 1 SELECT 1 ELSE ", ""},
    {"BEGIN ", "WHILE a LOOP ", "; END LOOP"},
    {"BEGIN ", "CASE WHEN a THEN ", "; END CASE"},
    {"", "CREATE PROCEDURE p() ", ""},
    {"CREATE ", "PROCEDURE p IS ", "; BEGIN NULL; END"},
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
    for (const Nest &nest : Nests) {
        for (size_t levels : {30, 100, 300, 5000})
            parseOnStack(64, nest.text(levels));
    }
}

/** The parser reads these in a loop, but each join makes the tree a level deeper. */
TEST(SmallStack, IsNotOverflowedByJoins) {
    for (const char *join : {",a", " JOIN a"}) {
        const Nest nest = {"", "SELECT*FROM(", ")t" + repeated(join, 198)};
        parseOnStack(64, nest.text(10));
        parseOnStack(128, nest.text(30));
        parseOnStack(1024, nest.text(200));
    }
}

TEST(LargeStack, HoldsHundredsOfLevels) {
    const std::string text = Nest{"", "SELECT * FROM (", ") d"}.text(200);
    onStack(1024, [&] {
        for (ConnType kind : parsedKinds())
            EXPECT_NO_THROW(newRecentParser(kind)->parse(text.data(), text.size()));
    });
}
