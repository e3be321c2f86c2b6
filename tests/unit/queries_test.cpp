#include <gtest/gtest.h>

#include "tests/unit/HandMade.h"

TEST(Completion, OffersTheColumnsOfALoopQueryAfterTheLoopVariable) {
    HandMade sql(ConnOracle, "FOR rec IN (SELECT id, total FROM ord) LOOP x := rec.i; y := other.i; END LOOP");
    auto loop = sql.spanning("FOR rec IN (SELECT id, total FROM ord) LOOP x := rec.i; y := other.i; END LOOP",
                             sql.make<CompoundStmt>(nullptr, nullptr));
    auto source = sql.make<ExprInfo>(loop);
    auto query = sql.spanning("SELECT id, total FROM ord", sql.make<SelectStmt>(nullptr, source, false));
    query->addItem(sql.named<ColumnInfo>(query, "id"));
    query->addItem(sql.named<ColumnInfo>(query, "total"));
    source->addSubExpr(query);
    loop->queries.push_back(source);
    loop->loopVariable = sql.named<VariableInfo>(loop, "rec");
    loop->addVariable(loop->loopVariable);
    sql.addStmt(loop);

    EXPECT_EQ(sql.namesAfter("rec."), "ID TOTAL ");
    EXPECT_EQ(sql.namesAfter("rec.i"), "ID TOTAL ");
    EXPECT_EQ(sql.namesAfter("other."), "- ");
    EXPECT_EQ(sql.namesAfter("y := ", ""), "rec ");
}

TEST(Completion, OffersSourceColumnsInsidePivotAndResultColumnsOutside) {
    HandMade sql(ConnMSSQL, "SELECT  FROM (SELECT area, yr, amount FROM sales) s PIVOT (SUM() FOR yr IN ([2019])) p");
    auto outer = sql.spanning("SELECT  FROM (SELECT area, yr, amount FROM sales) s PIVOT (SUM() FOR yr IN ([2019])) p",
                              sql.make<SelectStmt>(nullptr, nullptr, false));
    outer->fromStart = sql.find("FROM (").data();
    outer->fromEnd = outer->end;
    auto pivot = sql.spanning("(SELECT area, yr, amount FROM sales) s PIVOT (SUM() FOR yr IN ([2019])) p",
                              sql.make<SelectStmt>(nullptr, outer, false));
    pivot->pivotStart = sql.find("PIVOT").data();
    auto source = sql.spanning("(SELECT area, yr, amount FROM sales)", sql.make<SelectStmt>(nullptr, pivot, false));
    for (const char *column : {"area", "yr", "amount"})
        source->addItem(sql.named<ColumnInfo>(source, column));
    source->setAlias(sql.make<CodeUnit>(nullptr, nullptr, sql.find("s PIVOT").substr(0, 1)));
    pivot->pivotSource = source;
    pivot->setAlias(sql.unit("p"));
    pivot->addItem(sql.named<ColumnInfo>(pivot, "[2019]"));
    pivot->addSourceColumnsExcept(
        ConnMSSQL, {sql.make<CodeUnit>(nullptr, nullptr, "[yr]"), sql.make<CodeUnit>(nullptr, nullptr, "AMOUNT")});
    outer->addTable(pivot);
    sql.addStmt(outer);

    EXPECT_EQ(sql.namesAfter("SUM("), "area yr amount ");
    EXPECT_EQ(sql.namesAfter("SUM(", ""), "area yr amount ");
    EXPECT_EQ(sql.namesAfter("SELECT "), "p 2019 area ");
}

TEST(Completion, OffersTheColumnListOfATableAlias) {
    const char *text = "SELECT d., t., u.,  FROM OPENXML(x) d (id, total), f(d.) t";
    HandMade sql(ConnMSSQL, text);
    auto query = sql.query(nullptr, text);
    auto table = sql.table(query, "OPENXML");
    table->setAlias(sql.unit("d"));
    table->columns.push_back(sql.named<ColumnInfo>(table, "id"));
    table->columns.push_back(sql.named<ColumnInfo>(table, "total"));
    auto function = sql.table(query, "f");
    function->setAlias(sql.unit("t"));
    function->kind = PossibleIdent::TableFunction;
    sql.addStmt(query);

    EXPECT_EQ(sql.namesAfter("SELECT d."), "id total ");
    EXPECT_EQ(sql.namesAfter("u."), "u ");
    EXPECT_EQ(sql.namesAfter("u., ", ""), "id total f t ");
    ASSERT_EQ(sql.namesAfter("t."), "f ");
    EXPECT_EQ(sql.findPossibleIdents(sql.offsetAfter("t."))[0]->kind, PossibleIdent::TableFunction);
}

TEST(Completion, OffersACteAsATableAndItsColumnsAfterAPeriod) {
    const char *text = "WITH w AS (SELECT id FROM w z WHERE z.) SELECT x., w.,  FROM w x, ";
    HandMade sql(ConnPostgreSQL, text);
    auto chain = sql.spanning(text, sql.make<SelectStmt>(nullptr, nullptr, true));
    auto cte = sql.query(chain, "(SELECT id FROM w z WHERE z.)");
    cte->addItem(sql.named<ColumnInfo>(cte, "id"));
    cte->setAlias(sql.unit("w"));
    sql.table(cte, "w z");
    chain->addTable(cte);
    auto query = sql.query(chain, "SELECT x., w.,  FROM w x,");
    sql.table(query, "w x");
    chain->addItem(query);
    sql.addStmt(chain);

    EXPECT_EQ(sql.namesAfter("SELECT x."), "w id ");
    EXPECT_EQ(sql.namesAfter("x., w."), "id ");
    EXPECT_EQ(sql.namesAfter(") SELECT "), "w x ");
    EXPECT_EQ(sql.namesAfter(") SELECT ", ""), "w x w id ");
    EXPECT_EQ(sql.namesAfter("w x, "), "- ");
    EXPECT_EQ(sql.namesAfter("WHERE z."), "w ") << "inside the CTE, w is the database table of that name";
}

TEST(Completion, LetsACteReferToItselfAfterAUnion) {
    const char *text = "WITH r (n) AS (SELECT 1 UNION SELECT r. FROM r) UPDATE r SET r.";
    HandMade sql(ConnMSSQL, text);
    auto update = sql.spanning(text, sql.make<SelectStmt>(nullptr, nullptr, false));
    auto cte = sql.spanning("(SELECT 1 UNION SELECT r. FROM r)", sql.make<SelectStmt>(nullptr, update, true));
    cte->setAlias(sql.unit("r"));
    cte->columnList.push_back(sql.named<ColumnInfo>(cte, "n"));
    cte->addItem(sql.query(cte, "SELECT 1"));
    auto second = sql.query(cte, "SELECT r. FROM r");
    sql.table(second, "r");
    cte->addItem(second);
    update->addTable(cte);
    update->addTable(
        sql.make<TableInfo>(nullptr, update, sql.make<CodeUnit>(nullptr, nullptr, sql.find("r SET").substr(0, 1))));
    sql.addStmt(update);

    EXPECT_EQ(sql.namesAfter("SELECT r."), "r n ");
    EXPECT_EQ(sql.namesAfter("SET r."), "r n ");
}

TEST(Completion, DistinguishesStatementsWithoutSemicolons) {
    const char *text = "BEGIN v SELECT 1 FROM t SELECT 2 FROM u PRINT 3 END SELECT 4 FROM x SELECT 5 FROM y PRINT 6";
    HandMade sql(ConnMSSQL, text);
    auto block =
        sql.spanning("BEGIN v SELECT 1 FROM t SELECT 2 FROM u PRINT 3 END", sql.make<CompoundStmt>(nullptr, nullptr));
    block->addVariable(sql.named<VariableInfo>(block, "v"));
    auto query = [&](CodeObj *parent, std::string_view part) {
        auto select = sql.query(parent, part);
        sql.table(select, part.substr(part.size() - 1));
        return select;
    };
    block->addStatement(query(block, "SELECT 1 FROM t"));
    block->addStatement(query(block, "SELECT 2 FROM u"));
    sql.addStmt(block);
    sql.addStmt(query(nullptr, "SELECT 4 FROM x"));
    sql.addStmt(query(nullptr, "SELECT 5 FROM y"));

    const std::pair<const char *, const char *> answers[] = {
        {"FROM t", "t t "}, {"FROM t ", "u v "}, {"FROM u ", "v "}, {"PRINT 3", "v "}, {"END ", "x "},
        {"FROM x", "x x "}, {"FROM x ", "y "},   {"FROM y ", "- "}, {"PRINT 6", "- "}};
    for (auto [before, names] : answers)
        EXPECT_EQ(sql.namesAfter(before, ""), names) << before << "|";
}

TEST(WordAtTheCaret, IsOneToken) {
    HandMade sql(ConnMySQL, "SELECT t.co, a,  b.*, c; x.");
    const struct {
        const char *before, *word;
        bool afterPeriod;
    } carets[] = {{"SEL", "", false},  {"SELECT", "SELECT", false}, {"t.", "t", true},
                  {"t.c", "co", true}, {"t.co", "co", false},       {"a, ", "a", false},
                  {"*,", "", false},   {", c", "c", false},         {"c;", ";", false},
                  {"x.", "x", true}};
    for (const auto &caret : carets) {
        bool afterPeriod = !caret.afterPeriod;
        const char *word =
            sql.findIdentInTokens(sql.offsetAfter(caret.before), sql.getStreamStartingPos(), afterPeriod);
        EXPECT_STREQ(word, caret.word) << caret.before << "|";
        EXPECT_EQ(afterPeriod, caret.afterPeriod) << caret.before << "|";
    }
}

TEST(Outline, ListsDeclaredProgramsBeforeBlocksAndReportsTheBodyRange) {
    const char *text = "DECLARE v; PROCEDURE s.p (a) IS BEGIN x END; BEGIN LOOP w";
    HandMade sql(ConnOracle, text);
    auto block = sql.spanning(text, sql.make<CompoundStmt>(nullptr, nullptr));
    block->bodyStart = sql.find("BEGIN LOOP").data();
    block->end = block->bodyEnd = CodeScope::OpenEnd;
    block->addVariable(sql.named<VariableInfo>(block, "v"));
    auto loop = sql.make<CompoundStmt>(nullptr, block);
    loop->addVariable(sql.named<VariableInfo>(loop, "w"));
    block->addStatement(loop);
    auto program = sql.make<ParameterCreateStmt>(nullptr, block, sql.unit("p"), std::vector{sql.unit("s")});
    sql.spanning("PROCEDURE s.p (a) IS BEGIN x END", program)->addParameter(sql.named<VariableInfo>(program, "a"));
    block->programs.push_back(program);
    sql.addStmt(block);

    const CompoundStmtIdent &outline = *sql.getOutline(0);
    EXPECT_EQ(outline.bodyStart, sql.offsetAfter("END; "));
    EXPECT_EQ(outline.bodyEnd, sql.offsetAfter("LOOP "));
    const CompoundStmtIdent &declared = *outline.programs->at(0);
    EXPECT_STREQ(declared.qualifier, "s");
    EXPECT_EQ(declared.kind, CompoundStmtIdent::Program);
    EXPECT_EQ(declared.position, sql.offsetAfter("PROCEDURE "));
    EXPECT_EQ(declared.parameters->at(0)->position, sql.offsetAfter("("));
    EXPECT_STREQ(outline.blocks->at(0)->name, "orv_block_0");
    EXPECT_EQ(outline.blocks->at(0)->end, 0) << "its range was never recorded";

    std::string variables;
    for (const PossibleIdent *variable : sql.getPossibleVars(0))
        variables += variable->name;
    EXPECT_EQ(variables, "vaw");
}
