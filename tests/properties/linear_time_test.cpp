#include <functional>

#include "tests/Cost.h"
#include "tests/Repeated.h"
#include "tests/properties/EachDialect.h"

/** Returns the time per character, in seconds. `limit` is the bound that the result will be compared with, or 0. */
static double costPerCharacter(ZerudParser &parser, std::string text, double limit) {
    text += ";\nSELECT x. FROM zz x";
    auto work = [&] {
        try {
            EXPECT_TRUE(parser.parse(text.data(), text.size()));
            parser.findPossibleIdents(static_cast<uint32_t>(text.size()));
        } catch (const std::invalid_argument &) { // Nested too deeply. Rejecting the text must be fast too.
        }
    };
    return processorTime(work, limit * text.size()) / text.size();
}

/** Expects the time per character to be about the same for all sizes. */
static void expectLinearTime(ZerudParser &parser, const Shape &shape, const std::vector<size_t> &sizes,
                             const std::function<std::string(const std::string &)> &textOf) {
    double first = 0;
    for (size_t size : sizes) {
        double cost = costPerCharacter(parser, textOf(shape.text(size)), 6 * first);
        if (first == 0)
            first = cost;
        // Cache misses can double the cost per character of a large text. Quadratic time would multiply it by up to 64.
        ASSERT_LT(cost, 6 * first) << shape.text(2) << "\nat size " << size;
    }
}

static const std::vector<Shape> Long = {
    {"", "SELECT a, b FROM t x WHERE x.c = 1;\n"},
    {"", "SELECT a, b FROM t x WHERE x.c = 1\n"},
    {"", "SELECT a b c FROM t JOIN (;\n"},
    {"SELECT 1", " + a.b * 2", " FROM a"},
    {"SELECT a", ", t.from f", " FROM t"},
    {"SELECT * FROM t WHERE a IN (0", ", 12345", ")"},
    {"INSERT INTO t VALUES (0)", ",\n(1, 'ab', NULL)"},
    {"1, 'ab')", ",\n(1, 'ab', NULL)"},
    {"SELECT * FROM t WHERE a = ", repeated("(", 50)},
    {"SELECT * FROM ", repeated("(", 50)},
    {"SELECT a", " UNION SELECT b"},
    {"BEGIN ", "x := a +\nEND;"},
    {"", "DELETE FROM t, "},
    {"", "CREATE DECLARE WITH a "},
    {"", "CREATE SQL;"},
    {"", "CREATE SQL a "},
    {"SELECT a", " INTO TRIM(b FROM c"},
    {"SELECT a", ",\nREPEAT\nb"},
    {"SELECT a ", "DISTINCT REPEAT "},
    {"SELECT ", repeated("TRIM(", 10), "a FROM b", repeated(" + c", 10)},
    {"SELECT ", repeated("EXTRACT(DAY FROM f(a), ", 10)},
    {"SELECT (1", ")) AS (", "SELECT a", ") "},
    {"SELECT (a", " LEFT"},
    {"SELECT (a", ", SELECT"},
    {"EXPLAIN a", repeated(".a", 10), "", repeated("\nBEGIN\na", 10)},
    {"SELECT a FROM t", "\nCOMMIT\nTRUNCATE t"},
    // Texts of every size are nested too deeply here, because giving up takes longer than parsing a short text.
    {"SELECT * FROM (SELECT " + repeated("g(", 2000), "f(", "a", ")"},
    {"SELECT * FROM " + repeated("g(", 2000), "f(", "a, ", "x."},
    {"WITH a AS ", "NOT ", "(SELECT a FROM t", ")"},
};

static const std::vector<Shape> Deep = {
    {"SELECT ", "(a + "},
    {"SELECT * FROM ", "(a, "},
    {"SELECT ", "(a + ", "b", ")"},
    {"SELECT * FROM ", "(a, ", "b", ")"},
    {"", "SELECT * FROM (", "SELECT 1", ") d"},
    {"", "SELECT a IN (", "SELECT 1", ")"},
    {"SELECT ", "CASE WHEN a THEN ", "1", " END"},
    {"", "IF a THEN BEGIN ", "SELECT 1;", "END; END IF;"},
};

TEST_P(Properties, LongTextsTakeLinearTime) {
    std::unique_ptr<ZerudParser> parser = GetParam()->newParser();
    for (const std::vector<Shape> *shapes : {&Long, &GetParam()->longShapes}) {
        for (const Shape &shape : *shapes)
            expectLinearTime(*parser, shape, {250, 2000, 16000}, [](const std::string &text) { return text; });
    }
}

/** The depth grows in small steps, so that exponential time is detected before the test takes hours. */
TEST_P(Properties, DeepTextsTakeLinearTime) {
    std::unique_ptr<ZerudParser> parser = GetParam()->newParser();
    auto copies = [](const std::string &statement) {
        return repeated(statement + ";\n", 1 + 30000 / statement.size());
    };
    for (const Shape &shape : Deep)
        expectLinearTime(*parser, shape, {4, 8, 12, 16, 20, 24, 32, 64}, copies);
}

/** A rule that did not match a `(` must not consume the `)` of the enclosing query, or the rest is parsed twice. */
TEST_P(Properties, TyposInDerivedTablesTakeLinearTime) {
    std::unique_ptr<ZerudParser> parser = GetParam()->newParser();
    auto copies = [](const std::string &statement) { return repeated(statement + ";\n", 1 + 8000 / statement.size()); };
    for (const char *table : {"(SELECT * FROM a JOIN b USING id) t, ", "(SELECT * FROM a PIVOT) t, ",
                              "(SELECT f(t.limit) d, ", "(SELECT f(a FROM b) d, "})
        expectLinearTime(*parser, {"SELECT * FROM ", table, "u"}, {2, 4, 6, 8, 10, 12, 16, 32}, copies);
}

/** Every rule looks up the previous word when it ends, which must not rescan the comments in between. */
TEST_P(Properties, CommentsAfterUnclosedQueriesAreSkippedOnce) {
    std::unique_ptr<ZerudParser> parser = GetParam()->newParser();
    const Shape shape = {"", "SELECT * FROM (", "", repeated("/* */", 100)};
    expectLinearTime(*parser, shape, {2, 200}, [](const std::string &text) { return text; });
}
