#include <gtest/gtest.h>

#include "tests/ParsedKinds.h"
#include "tests/Repeated.h"

/* PostgreSQL tests that cannot be written as text cases: offsets, return values and very long texts. */

TEST(PostgreSQL, AnUnnamedParameterHasThePositionOfItsType) {
    const std::string text = "CREATE FUNCTION f(double precision, OUT t, a int) AS ''";
    std::unique_ptr<ZerudParser> parser = newRecentParser(ConnPostgreSQL);
    ASSERT_TRUE(parser->parse(text.data(), text.size()));
    std::vector<size_t> positions;
    for (const VariableIdent *parameter : *parser->getOutline(1)->parameters)
        positions.push_back(parameter->position);
    EXPECT_EQ(positions, (std::vector{text.find("double"), text.find("t,"), text.find("a int")}));
}

TEST(PostgreSQL, ParseReturnsTrueOnlyForSupportedStatements) {
    std::unique_ptr<ZerudParser> parser = newRecentParser(ConnPostgreSQL);
    for (const char *text :
         {"CREATE VIEW v", "CREATE FUNCTION f() RETURNS int", "CREATE PROCEDURE p() BEGIN ATOMIC SELECT 1; END",
          "DO $$ BEGIN SELECT 1; END $$", "BEGIN READ ONLY", "DECLARE c CURSOR FOR SELECT 1"})
        EXPECT_FALSE(parser->parse(text)) << text;
    EXPECT_TRUE(parser->parse("CREATE TABLE t (a int)"));
    EXPECT_TRUE(parser->getStmts().empty());
}

TEST(PostgreSQL, UsingRestartsTheTableCount) {
    const std::string many = repeated("a, ", 199);
    const std::string text = "SELECT 1 FROM " + many + "a; DELETE FROM t USING " + many + "kept, lost WHERE ";
    std::unique_ptr<ZerudParser> parser = newRecentParser(ConnPostgreSQL);
    for (int parses = 0; parses < 2; ++parses) {
        ASSERT_TRUE(parser->parse(text.data(), text.size()));
        EXPECT_STREQ(parser->findPossibleIdents("", static_cast<uint32_t>(text.size())).back()->name, "kept");
    }
}
