#include <functional>
#include <memory>

#include <gtest/gtest.h>

#include "tests/Cost.h"
#include "tests/OnStack.h"
#include "tests/Repeated.h"
#include "tests/unit/HandMade.h"

/** The model is deeper than any parser allows. Neither the queries nor the destructors may recurse per level. */
TEST(LargeModel, DeepNestingIsQueriedAndFreedOnASmallStack) {
    static constexpr size_t Depth = 20000;
    const char *text = "BEGIN v SELECT d. * a END";
    auto sql = std::make_unique<HandMade>(ConnMySQL, text);
    auto block = sql->spanning(text, sql->make<CompoundStmt>(nullptr, nullptr));
    sql->addStmt(block);
    for (size_t i = 0; i < Depth; ++i) {
        auto inner = sql->spanning(text, sql->make<CompoundStmt>(nullptr, block));
        inner->addVariable(sql->named<VariableInfo>(inner, "v"));
        block->addStatement(inner);
        block = inner;
    }
    auto outermost = sql->query(block, "SELECT d. * a");
    block->addStatement(outermost);
    // SELECT * FROM (SELECT * FROM (...) d) d
    SelectStmt *select = outermost;
    for (size_t i = 0; i < Depth; ++i) {
        auto derived = sql->make<SelectStmt>(nullptr, select, false);
        derived->setAlias(sql->unit("d"));
        derived->addItem(sql->named<ColumnInfo>(derived, "*"));
        select->addTable(derived);
        select = derived;
    }
    CodeObj *joined = sql->named<TableInfo>(select, "a");
    for (size_t i = 1; i < Depth; ++i)
        joined = sql->make<JoinInfo>(nullptr, select, CommaJoin, joined, sql->named<TableInfo>(select, "a"));
    select->addTable(joined);
    select->where = sql->make<ExprInfo>(select);
    ExprInfo *expr = select->where;
    for (size_t i = 0; i < Depth; ++i) {
        expr->addSubExpr(sql->make<ExprInfo>(expr));
        expr = as<ExprInfo>(expr->items.back());
    }

    onStack(128, [&] {
        EXPECT_EQ(sql->findPossibleIdents(sql->offsetAfter("d.")).size(), Depth);
        EXPECT_EQ(sql->findPossibleIdents("", sql->offsetAfter("SELECT")).size(), 1 + 2 * Depth);
        EXPECT_EQ(sql->getPossibleVars(0).size(), Depth);
        EXPECT_NE(sql->getOutline(0), nullptr);
        sql.reset();
    });
}

TEST(LargeModel, JoinsInDerivedTablesAreQueriedAndFreedOnASmallStack) {
    const std::string text = repeated("SELECT*FROM(", 50) + "SELECT 1" + repeated(")t" + repeated(",a", 198), 50);
    std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(ConnMySQL));
    parser->setVersion(80000);
    ASSERT_TRUE(parser->parse(text.c_str()));
    onStack(128, [&] {
        EXPECT_EQ(parser->findPossibleIdents("", 6).size(), 1u + 50 * 198);
        EXPECT_EQ(parser->getPossibleIdents().size(), 2u);
        parser.reset();
    });
}

/** Returns the time that the queries take per character, in seconds. `limit` is the bound it will be compared with. */
static double queryCost(ConnType kind, const std::string &text, double limit = 0) {
    std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(kind));
    parser->setVersion(160000);
    EXPECT_TRUE(parser->parse(text.c_str()));
    auto ask = [&] {
        for (const char *word : {static_cast<const char *>(nullptr), "", "d"}) {
            for (size_t offset : {size_t{7}, size_t{9}, text.size()})
                parser->findPossibleIdents(word, static_cast<uint32_t>(offset));
        }
        parser->getPossibleIdents();
        parser->clearPossibleIdentsData();
    };
    return processorTime(ask, limit * text.size()) / text.size();
}

TEST(LargeModel, IsQueriedInLinearTime) {
    auto nested = [](size_t n) {
        return repeated("SELECT d.* FROM (", n) + "SELECT 1" + repeated(") d" + repeated(", a d", 198), n);
    };
    auto equalStars = [](size_t n) {
        return "SELECT d. FROM (SELECT " + repeated("t.*, ", 100 * n) + "1 FROM a t" + repeated(", a t", 2 * n) + ") d";
    };
    auto distinctStars = [](size_t n) {
        std::string stars;
        for (size_t i = 0; i < 20 * n; ++i)
            stars += "x" + std::to_string(i) + ".*, ";
        return "SELECT d. FROM (SELECT " + stars + "1 FROM a, (SELECT " + repeated("c, ", 20 * n) + "1) e) d";
    };
    auto repeatedFroms = [](size_t n) {
        std::string stars;
        for (size_t i = 0; i < 20 * n; ++i)
            stars += "t" + std::to_string(i) + ".*, ";
        return "SELECT d. FROM (SELECT " + stars + "1" + repeated(" FROM a", 20 * n) + ") d";
    };
    auto quotedStars = [](size_t n) {
        return "SELECT d. FROM (SELECT " + repeated("a", 500 * n) + ".* RENAME (" + repeated("\"*\", ", 100 * n) +
               "a) FROM t) d";
    };
    auto pivots = [](size_t n) {
        return "SELECT d. FROM (SELECT " + repeated("c, ", 50 * n) + "1) t" + repeated(" PIVOT ()", 2 * n) + " d";
    };
    const std::pair<ConnType, std::function<std::string(size_t)>> shapes[] = {
        {ConnMySQL, nested},        {ConnMySQL, equalStars},      {ConnMySQL, distinctStars},
        {ConnMySQL, repeatedFroms}, {ConnSnowflake, quotedStars}, {ConnMSSQL, pivots},
    };
    // Quadratic time would multiply the cost per character by 32.
    for (const auto &[kind, shape] : shapes) {
        const double limit = 6 * queryCost(kind, shape(3));
        EXPECT_LT(queryCost(kind, shape(96), limit), limit) << shape(1).substr(0, 40);
    }
}
