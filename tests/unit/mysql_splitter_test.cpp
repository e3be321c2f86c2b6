#include <memory>

#include <gtest/gtest.h>

#include "SQLSplitter/ZerudSplitter.h"

static std::unique_ptr<ZerudSplitter> newSplitter() {
    return std::unique_ptr<ZerudSplitter>(ZerudSplitter::NewSplitter(ConnMySQL));
}

TEST(MySQLSplitter, ReportsTheDelimiterAtTheEndOfTheText) {
    auto splitter = newSplitter();
    EXPECT_STREQ(splitter->currentDelimiter(), ";");
    std::string script = "SELECT 1;\nDELIMITER $$\nSELECT 2;$$\nDELIMITER //\nSELECT 3//";
    splitter->splitStatements(script.data(), script.size());
    EXPECT_STREQ(splitter->currentDelimiter(), "//");

    std::string edited = "SELECT 1;\nDELIMITER $$\nSELECT 2;$$\nSELECT 3//";
    splitter->splitStatements(edited.data(), edited.size(), edited.find("\nSELECT 3"));
    EXPECT_STREQ(splitter->currentDelimiter(), "$$");
    EXPECT_EQ(splitter->statements().size(), 3u);
}

TEST(MySQLSplitter, StartsWithTheDelimiterThatTheHostSets) {
    auto splitter = newSplitter();
    splitter->addDelimiter("$$", 0);
    splitter->addDelimiter("", 0);
    splitter->addDelimiter(nullptr, 0);
    splitter->splitStatements("a;b$$c", 6);
    ASSERT_EQ(splitter->statements().size(), 2u);
    EXPECT_EQ(splitter->statements()[0]->end, 2u);
}

TEST(MySQLSplitter, ResplitsWhenTwoDelimitersBecomeAComment) {
    auto splitter = newSplitter();
    splitter->addDelimiter("-", 0);
    splitter->splitStatements("a-b--c", 6);
    splitter->splitStatements("a-b-- c", 7, 5);
    ASSERT_EQ(splitter->statements().size(), 2u);
    EXPECT_EQ(splitter->statements()[1]->end, 6u);
}
