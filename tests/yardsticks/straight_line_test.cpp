#include <functional>
#include <memory>

#include <gtest/gtest.h>

#include "frame/ZerudParser.h"
#include "tests/Cost.h"

static std::string repeated(const std::string &piece, size_t count) {
    std::string text;
    text.reserve(piece.size() * count);
    for (size_t i = 0; i < count; ++i)
        text += piece;
    return text;
}

/** What one character of the text costs, in seconds; `limit` is what it will be compared with, or 0. */
static double costPerCharacter(ZerudParser &parser, std::string text, double limit) {
    text += ";\nSELECT x. FROM zz x";
    auto work = [&] {
        try {
            EXPECT_TRUE(parser.parse(text.data(), text.size()));
            parser.findPossibleIdents(static_cast<uint32_t>(text.size()));
        } catch (const std::invalid_argument &) { // deeper than the stack allows; saying so may not take long either
        }
    };
    return processorTime(work, limit * text.size()) / text.size();
}

/** Texts of one kind whose sizes grow; a character must cost about the same in each. */
struct Shape {
    const char *name;
    const std::vector<size_t> &sizes;
    std::function<std::string(size_t)> text;
};

class StraightLine : public testing::TestWithParam<Shape> {};

static void PrintTo(const Shape &shape, std::ostream *out) {
    *out << shape.name;
}

TEST_P(StraightLine, CostOfACharacterStays) {
    std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(ConnMySQL));
    parser->setVersion(80000);
    double first = 0;
    for (size_t size : GetParam().sizes) {
        double cost = costPerCharacter(*parser, GetParam().text(size), 6 * first);
        if (first == 0)
            first = cost;
        // Caches make large texts up to twice as dear. Time that grows with the square would do it 64 times.
        ASSERT_LT(cost, 6 * first) << "at size " << size;
    }
}

/** Numbers of repeated pieces. */
static const std::vector<size_t> Long = {250, 2000, 16000};

/** Levels. The steps are small, so that a time that doubles with each level is noticed before it takes hours. */
static const std::vector<size_t> Deep = {4, 8, 12, 16, 20, 24, 32, 64};

/** The statement as often as 30,000 characters hold it. */
static std::string copies(const std::string &statement) {
    return repeated(statement + ";\n", 1 + 30000 / statement.size());
}

INSTANTIATE_TEST_SUITE_P(
    Yardsticks, StraightLine,
    testing::Values(
        Shape{"Statements", Long, [](size_t n) { return repeated("SELECT a, b FROM t x WHERE x.c = 1;\n", n); }},
        Shape{"BrokenStatements", Long, [](size_t n) { return repeated("SELECT a b c FROM t JOIN (;\n", n); }},
        Shape{"Expression", Long, [](size_t n) { return "SELECT 1" + repeated(" + a.b * 2", n) + " FROM a"; }},
        Shape{"InList", Long, [](size_t n) { return "SELECT * FROM t WHERE a IN (0" + repeated(", 12345", n) + ")"; }},
        Shape{"Values", Long, [](size_t n) { return "INSERT INTO t VALUES (0)" + repeated(",\n(1, 'ab', NULL)", n); }},
        Shape{"InsertWithoutHead", Long, [](size_t n) { return "1, 'ab')" + repeated(",\n(1, 'ab', NULL)", n); }},
        Shape{"OpenWithoutEnd", Long, [](size_t n) { return "SELECT * FROM t WHERE a = " + repeated("(", 50 * n); }},
        Shape{"OpenWithoutEndInFrom", Long, [](size_t n) { return "SELECT * FROM " + repeated("(", 50 * n); }},
        Shape{"Open", Deep, [](size_t n) { return copies("SELECT " + repeated("(a + ", n)); }},
        Shape{"OpenInFrom", Deep, [](size_t n) { return copies("SELECT * FROM " + repeated("(a, ", n)); }},
        Shape{"Closed", Deep,
              [](size_t n) { return copies("SELECT " + repeated("(a + ", n) + "b" + repeated(")", n)); }},
        Shape{"ClosedInFrom", Deep,
              [](size_t n) { return copies("SELECT * FROM " + repeated("(a, ", n) + "b" + repeated(")", n)); }},
        Shape{"DerivedTables", Deep,
              [](size_t n) { return copies(repeated("SELECT * FROM (", n) + "SELECT 1" + repeated(") d", n)); }},
        Shape{"Subselects", Deep,
              [](size_t n) { return copies(repeated("SELECT a IN (", n) + "SELECT 1" + repeated(")", n)); }},
        Shape{
            "Cases", Deep,
            [](size_t n) { return copies("SELECT " + repeated("CASE WHEN a THEN ", n) + "1" + repeated(" END", n)); }},
        Shape{
            "Blocks", Deep,
            [](size_t n) { return copies(repeated("IF a THEN BEGIN ", n) + "DO 1;" + repeated("END; END IF;", n)); }}),
    [](const auto &info) { return info.param.name; });
