#include <memory>
#include <utility>

#include <gtest/gtest.h>

#include "SQLSplitter/AbstractZerudSplitter.h"

static std::unique_ptr<ZerudSplitter> splitterOf(const std::string &script) {
    std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(ConnSQLite));
    splitter->splitStatements(script.data(), script.size());
    return splitter;
}

TEST(Splitter, FindsTheStatementAtAPosition) {
    auto splitter = splitterOf("a;b");
    SplitStatementRange *a = splitter->statements()[0], *b = splitter->statements()[1];
    EXPECT_EQ(splitter->statementAt(0), a);
    EXPECT_EQ(splitter->statementAt(1), a) << "a position in a delimiter yields the preceding statement";
    EXPECT_EQ(splitter->statementAt(2), b);
    EXPECT_EQ(splitter->statementAt(100), b);
    EXPECT_EQ(splitterOf("")->statementAt(0), nullptr);
}

TEST(Splitter, KeepsTheStatementsBeforeAnEdit) {
    auto splitter = splitterOf("a;b;c;d");
    std::vector<SplitStatementRange *> before = splitter->statements();
    std::string edited = "a;b;cc;dd;e";
    splitter->splitStatements(edited.data(), edited.size(), 5);
    ASSERT_EQ(splitter->statements().size(), 5u);
    EXPECT_EQ(splitter->statements()[0], before[0]);
    EXPECT_EQ(splitter->statements()[1], before[1]);
    EXPECT_EQ(splitter->statements()[2]->start, 4u);
    EXPECT_EQ(splitter->statements()[2]->end, 5u);
    EXPECT_EQ(splitter->statements()[4]->end, 10u);
}

TEST(Splitter, SplitsEverythingWhenThePositionIsPastTheEnd) {
    auto splitter = splitterOf("a;b;c;d");
    splitter->splitStatements("a b", 3, 6);
    ASSERT_EQ(splitter->statements().size(), 1u);
    EXPECT_EQ(splitter->statements()[0]->end, 2u);
}

TEST(Splitter, SplitsEverythingWhenGoOnlyHasChanged) {
    std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(ConnMSSQL));
    splitter->splitStatements("a;b;c;d", 7);
    splitter->setCutGoOnly(true);
    splitter->splitStatements("a;b;c;de", 8, 7);
    EXPECT_EQ(splitter->statements().size(), 1u);
}

TEST(Splitter, TreatsANullTextAsEmpty) {
    AbstractZerudSplitter *splitter = NewSplitter(ConnMySQL);
    splitStatements(splitter, "a;b;c;d", 7);
    splitStatements(splitter, nullptr, 7);
    EXPECT_EQ(statementsCount(splitter), 0u);
    splitStatements(splitter, "a;b;c;d", 7);
    splitter->splitStatements(nullptr, 7, 6);
    EXPECT_EQ(statementsCount(splitter), 0u);
    FreeSplitter(splitter);
}

TEST(Splitter, WorksThroughThePlainInterface) {
    for (int32_t kind : {-1, 0, 6, 7, 8, 9})
        EXPECT_EQ(NewSplitter(kind), nullptr) << kind;

    AbstractZerudSplitter *splitter = NewSplitter(ConnSQLite);
    EXPECT_EQ(statementsCount(splitter), 0u);
    splitStatements(splitter, ";ab", 3);
    EXPECT_EQ(statementsCount(splitter), 2u);
    EXPECT_EQ(statementEnd(splitter, 0), UINT64_MAX) << "an empty statement at the start of the text";
    EXPECT_EQ(statementStart(splitter, 1), 1u);
    EXPECT_EQ(statementEnd(splitter, 1), 2u);
    EXPECT_EQ(statementStart(splitter, 2), 0u);
    EXPECT_EQ(statementEnd(splitter, 2), 0u);
    SplitStatementRange *taken = std::exchange(splitter->statements()[1], nullptr);
    EXPECT_EQ(statementStart(splitter, 1), 0u) << "an entry without a statement";
    EXPECT_EQ(statementEnd(splitter, 1), 0u);
    splitter->statements()[1] = taken;
    FreeSplitter(splitter);

    splitStatements(nullptr, "a", 1);
    EXPECT_EQ(statementsCount(nullptr), 0u);
    EXPECT_EQ(statementStart(nullptr, 0), 0u);
    FreeSplitter(nullptr);
}
