/*
 * Tests the model objects without a parser: first the pools that hand out memory blocks, then the
 * search for the innermost scope at a place in the text.
 */
#include <cstdlib>
#include <memory>

#include <gtest/gtest.h>

#include "frame/model/ColumnInfo.h"
#include "frame/model/CompoundStmt.h"
#include "frame/model/ExprInfo.h"
#include "frame/model/SelectStmt.h"

TEST(ObjectPool, KeepsAHundredBlocksAndHandsOutTheLastFirst) {
    struct Sample { char bytes[48]; };
    auto &pool = ObjectPool<Sample>::instance();
    std::vector<void *> blocks;
    // Two more than the pool keeps. They are released in order, so blocks 100 and 101 find it full
    // and 99 is the first to come out again.
    for (int i = 0; i < 102; ++i)
        blocks.push_back(pool.allocate());
    for (void *block : blocks)
        pool.release(block);
    for (int i = 99; i >= 0; --i) {
        ASSERT_EQ(pool.allocate(), blocks[i]) << i;
        // Freed directly, as a release would put it back on top and the next allocate would return
        // it again.
        std::free(blocks[i]);
    }
}

/** A host may keep its parser object in a static variable, which outlives the pools. */
static std::vector<std::unique_ptr<CodeObj>> destroyedAtExit;

TEST(ObjectPool, TakesBlocksBackAtTheVeryEnd) {
    for (size_t i = 0; i <= ObjectPool<ExprInfo>::Limit; ++i)
        destroyedAtExit.push_back(std::make_unique<ExprInfo>(nullptr));
}

/** A word typed behind the mark belongs to the scope that the mark's number names. */
TEST(Model, IsSearchedByPosition) {
    // The digit is the index in scopes: the 1 behind the closing bracket belongs to query again,
    // and the last 3 to loop, whose end is open.
    std::string_view text = "BEGIN 0; SELECT 1, (SELECT 2 ) 1; LOOP 3 ; 3";
    auto span = [&](CodeScope &scope, std::string_view part) {
        scope.start = text.data() + text.find(part);
        scope.end = scope.start + part.size() - 1;
    };
    CompoundStmt block(nullptr);
    block.start = text.data();
    block.end = CodeScope::OpenEnd;
    SelectStmt query(&block, false);
    span(query, "SELECT 1, (SELECT 2 ) 1");
    ColumnInfo column(&query);
    SelectStmt inner(&column, false);
    span(inner, "(SELECT 2 )");
    // Has no start or end set and must not disturb the search.
    ExprInfo withoutPlace(&block);
    CompoundStmt loop(&block);
    loop.start = text.data() + text.find("LOOP");
    loop.end = CodeScope::OpenEnd;

    EXPECT_EQ(inner.enclosingScope(), &query);
    const CodeScope *scopes[] = {&block, &query, &inner, &loop};
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] < '0' || text[i] > '3')
            continue;
        EXPECT_EQ(block.findInnermostScope({text.substr(i, 1)}), scopes[text[i] - '0']) << "at " << i;
    }
}
