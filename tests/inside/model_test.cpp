#include <cstdlib>
#include <map>
#include <set>
#include <string_view>

#include <gtest/gtest.h>

#include "frame/model/JoinInfo.h"
#include "frame/model/Nursery.h"
#include "frame/model/ParameterCreateStmt.h"
#include "frame/model/SelectStmt.h"
#include "frame/model/TableInfo.h"

TEST(ObjectPool, KeepsAHundredBlocksAndHandsOutTheLastFirst) {
    struct Sample { char bytes[48]; };
    auto &pool = ObjectPool<Sample>::instance();
    std::vector<void *> blocks;
    for (int i = 0; i < 102; ++i)
        blocks.push_back(pool.allocate());
    for (void *block : blocks)
        pool.release(block);
    for (int i = 99; i >= 0; --i) {
        ASSERT_EQ(pool.allocate(), blocks[i]) << i;
        std::free(blocks[i]);
    }
}

/** A host may keep its parser object in a static variable, which outlives the pools. */
static std::vector<Owned<CodeObj>> destroyedAtExit;

TEST(ObjectPool, TakesBlocksBackAtTheVeryEnd) {
    for (size_t i = 0; i <= ObjectPool<ExprInfo>::Limit; ++i)
        destroyedAtExit.emplace_back(new ExprInfo(nullptr));
}

/** Makes model objects in a nursery, and tells whether their blocks came back to the pools. */
class Model : public testing::Test {
protected:
    template <class T, class... Arguments>
    T *make(Arguments... arguments) {
        T *object = new T(arguments...);
        nursery.add(object);
        made[allocate<T>].insert(object);
        return object;
    }

    CodeUnit *name(const char *text) { return make<CodeUnit>(nullptr, nullptr, text); }

    /** The pools hand out first what came back last. */
    bool allReturned() {
        bool all = true;
        for (const auto &[allocate, objects] : made) {
            std::set<void *> blocks;
            while (blocks.size() < objects.size())
                blocks.insert(allocate());
            all = all && blocks == objects;
            for (void *block : blocks)
                std::free(block);
        }
        return all;
    }

    Nursery nursery;

private:
    template <class T>
    static void *allocate() { return ObjectPool<T>::instance().allocate(); }

    std::map<void *(*)(), std::set<void *>> made;
};

/** CREATE PROCEDURE s.p (a INT) BEGIN DECLARE v INT; SELECT t.c x FROM t u JOIN w ON (SELECT 1); END */
TEST_F(Model, IsFreedByItsTopScopeAndTheNursery) {
    std::vector<CodeUnit *> none;
    auto program = make<ParameterCreateStmt>(nullptr, nullptr, name("p"), std::vector<CodeUnit *>{name("s")});
    program->addParameter(make<VariableInfo>(nullptr, nullptr, name("a")));
    auto body = make<CompoundStmt>(nullptr, program);
    body->addVariable(make<VariableInfo>(nullptr, nullptr, name("v")));
    body->loopVariable = body->variables.back().get();
    program->addStatement(body);

    auto query = make<SelectStmt>(nullptr, body, false);
    body->addStatement(query);
    query->addItem(make<ColumnInfo>(nullptr, query, name("c"), std::vector<CodeUnit *>{name("t")}, name("x")));
    auto left = make<TableInfo>(nullptr, nullptr, name("t"), none, name("u"));
    auto right = make<TableInfo>(nullptr, nullptr, name("w"), none, nullptr);
    auto join = make<JoinInfo>(nullptr, query, int(LeftJoin), left, right);
    query->addTable(join);
    auto condition = make<ExprInfo>(join, nullptr);
    join->condition = condition;
    condition->addSubExpr(make<SelectStmt>(nullptr, condition, true));

    // Nobody owns the condition of an IF, although the block lists it among its scopes.
    auto stray = make<ExprInfo>(body, nullptr);
    EXPECT_EQ(body->children, (std::vector<CodeScope *>{query, stray}));
    EXPECT_EQ(condition->enclosingScope(), query);

    query->setAlias(name("first"));
    query->setAlias(name("second"));
    EXPECT_EQ(query->aliasText(), "second");

    { Owned<CodeScope> top = program; }
    nursery.clear();
    EXPECT_TRUE(allReturned());
}

/** A word typed behind the mark belongs to the scope that the mark's number names. */
TEST_F(Model, IsSearchedByPosition) {
    std::string_view text = "BEGIN 0; SELECT 1, (SELECT 2 ) 1; LOOP 3 ; 3";
    auto spanning = [&](auto *scope, std::string_view part) {
        scope->start = text.data() + text.find(part);
        scope->end = scope->start + part.size() - 1;
        return scope;
    };
    auto block = make<CompoundStmt>(nullptr, nullptr);
    block->start = text.data();
    block->end = CodeScope::OpenEnd;
    auto query = spanning(make<SelectStmt>(nullptr, block, false), "SELECT 1, (SELECT 2 ) 1");
    auto inner = spanning(make<SelectStmt>(nullptr, query, false), "(SELECT 2 )");
    make<ExprInfo>(block, nullptr);
    auto loop = make<CompoundStmt>(nullptr, block);
    loop->start = text.data() + text.find("LOOP");
    loop->end = CodeScope::OpenEnd;

    const CodeScope *scopes[] = {block, query, inner, loop};
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] < '0' || text[i] > '3')
            continue;
        EXPECT_EQ(block->findInnermostScope({text.substr(i, 1)}), scopes[text[i] - '0']) << "at " << i;
    }
}

TEST_F(Model, LeavesTheNurseryWithItsOwner) {
    auto first = make<CodeUnit>(nullptr, nullptr, "first");
    auto second = make<CodeUnit>(nullptr, nullptr, "second");
    auto third = make<CodeUnit>(nullptr, nullptr, "third");
    {
        Owned<CodeUnit> kept = second;
        delete third;
        nursery.clear();
        EXPECT_EQ(kept->text, "second");
    }
    EXPECT_NE(first, nullptr);
    EXPECT_TRUE(allReturned());
}

TEST_F(Model, KnowsItsClasses) {
    struct { CodeUnit *object; bool isObject, isScope, isBlock, isUnit; } table[] = {
        {name("n"), false, false, false, true},
        {make<VariableInfo>(nullptr, nullptr, nullptr), true, false, false, false},
        {make<SelectStmt>(nullptr, nullptr, false), true, true, false, false},
        {make<ParameterCreateStmt>(nullptr, nullptr, nullptr, std::vector<CodeUnit *>()), true, true, true, false},
    };
    for (const auto &expected : table) {
        EXPECT_EQ(as<CodeObj>(expected.object) != nullptr, expected.isObject);
        EXPECT_EQ(as<CodeScope>(expected.object) != nullptr, expected.isScope);
        EXPECT_EQ(as<CompoundStmt>(expected.object) != nullptr, expected.isBlock);
        EXPECT_EQ(as<CodeUnit>(expected.object) != nullptr, expected.isUnit);
    }
}
