/*
 * Checks how long the lists, records and outlines of a parser stay usable. A reference or pointer
 * from an earlier answer is kept and looked at again after a clearing or a new parse.
 */
#include <memory>
#include <string>

#include <gtest/gtest.h>

#include "frame/ZerudParser.h"

/** Answers outlive the question; who owns them, and until when. */
class Answers : public testing::Test {
protected:
    // The fixture keeps the text, so it lives on after the call.
    void parse(const char *sql) {
        text = sql;
        parser->parse(text.c_str());
    }

    std::unique_ptr<ZerudParser> parser{ZerudParser::NewParser(ConnMySQL)};
    std::string text;
};

TEST_F(Answers, ListNoRecordThatWasFreed) {
    parse("SELECT  FROM ord o");
    // Offset 7 lies between the two blanks, where the select list would stand.
    auto &names = parser->findPossibleIdents(7);
    ASSERT_EQ(names.size(), 2u);
    PossibleIdent *alias = names[1];
    parser->clearPossibleIdentsData(names[0]);
    EXPECT_EQ(names, std::vector<PossibleIdent *>{alias});
    parser->clearPossibleIdentsData(nullptr);
    EXPECT_EQ(names, std::vector<PossibleIdent *>{alias});
    parser->clearPossibleIdentsData();
    EXPECT_TRUE(names.empty());

    ASSERT_FALSE(parser->findPossibleIdents(7).empty());
    parse("SELECT 1");
    EXPECT_TRUE(names.empty());
}

TEST_F(Answers, KeepOutlinesAndCountTheirBlocksUntilTheyAreCleared) {
    parse("CREATE PROCEDURE p() BEGIN SELECT 1; END");
    const CompoundStmtIdent *first = parser->getOutline(0);
    // The first outline is not cleared yet, so the number of the next block goes on to 1; after
    // clearOutlineData it starts at 0 again.
    parse("BEGIN WHILE 1 DO SELECT 1; END WHILE; END");
    const CompoundStmtIdent *second = parser->getOutline(0);
    EXPECT_STREQ(first->name, "p");
    EXPECT_STREQ(first->blocks->at(0)->name, "orv_block_0");
    EXPECT_EQ(second->name, nullptr);
    EXPECT_STREQ(second->blocks->at(0)->name, "orv_block_1");
    parser->clearOutlineData();
    EXPECT_STREQ(parser->getOutline(0)->blocks->at(0)->name, "orv_block_0");
}
