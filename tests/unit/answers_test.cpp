#include <cstring>
#include <memory>
#include <string>

#include <gtest/gtest.h>

#include "frame/AbstractZerudParser.h"
#include "frame/ZerudParser.h"

/** Tests who owns the records that the queries return, and how long they stay valid. */
class Answers : public testing::Test {
protected:
    void parse(const char *sql) {
        text = sql;
        parser->parse(text.c_str());
    }

    std::unique_ptr<ZerudParser> parser{ZerudParser::NewParser(ConnMySQL)};
    std::string text;
};

TEST_F(Answers, NeverListAFreedRecord) {
    parse("SELECT  FROM ord o");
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

TEST_F(Answers, OutlinesAndBlockNumbersPersistUntilCleared) {
    parse("CREATE PROCEDURE p() BEGIN SELECT 1; END");
    const CompoundStmtIdent *first = parser->getOutline(0);
    parse("BEGIN WHILE 1 DO SELECT 1; END WHILE; END");
    const CompoundStmtIdent *second = parser->getOutline(0);
    EXPECT_STREQ(first->name, "p");
    EXPECT_STREQ(first->blocks->at(0)->name, "orv_block_0");
    EXPECT_EQ(second->name, nullptr);
    EXPECT_STREQ(second->blocks->at(0)->name, "orv_block_1");
    parser->clearOutlineData();
    EXPECT_STREQ(parser->getOutline(0)->blocks->at(0)->name, "orv_block_0");
}

TEST_F(Answers, AreEmptyBeforeTheFirstParse) {
    EXPECT_TRUE(parser->findPossibleIdents(5).empty());
    EXPECT_TRUE(parser->getPossibleVars(5).empty());
    EXPECT_EQ(parser->getOutline(5), nullptr);
    EXPECT_EQ(getVectorSize(nullptr), 0u);
    EXPECT_EQ(getVectorItem(nullptr, 0), nullptr);
}

TEST_F(Answers, StayValidButTheModelIsDroppedWhenTheBufferMovesOrShrinks) {
    text = "SELECT  FROM ord";
    for (uint32_t size : {0, 4, 64 << 20}) {
        parser->allocSQLMemory(0);
        ASSERT_TRUE(parser->parse(std::strcpy(parser->allocSQLMemory(100), text.c_str())));
        const auto before = reinterpret_cast<uintptr_t>(parser->getSQLMemory());
        auto &names = parser->findPossibleIdents(7);
        if (reinterpret_cast<uintptr_t>(parser->allocSQLMemory(size)) == before && size > text.size())
            continue;
        const PossibleIdent *table = names.at(0);
        EXPECT_TRUE(parser->getStmts().empty()) << size;
        EXPECT_TRUE(parser->findPossibleIdents(7).empty()) << size;
        EXPECT_STREQ(table->name, "ord");
    }
    // Freeing the buffer does not affect a parse of text that is stored elsewhere.
    parse("SELECT  FROM ord");
    parser->allocSQLMemory(0);
    EXPECT_EQ(parser->findPossibleIdents(7).size(), 1u);
}
