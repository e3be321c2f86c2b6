#include <gtest/gtest.h>

#include "frame/RecognizerDriver.h"
#include "grammars/support/Recovery.h"

/** Replaces the tree walker with one that recovers from a missing identifier in every tree. */
struct MissingWalker {
    void (*statements)(MissingWalker *, ZerudParser *);
    pANTLR3_COMMON_TREE_NODE_STREAM nodes;
};

static void recoverMissingIdentifier(MissingWalker *self, ZerudParser *);
static MissingWalker *newMissingWalker(pANTLR3_COMMON_TREE_NODE_STREAM nodes) {
    return new (Arena::inUse().allocate(sizeof(MissingWalker))) MissingWalker{recoverMissingIdentifier, nodes};
}

#include "grammars/mysql/MySQLLexer.h"
#include "grammars/mysql/MySQLParser.h"
#include "grammars/mysql/MySQLWalker.h"

static std::string textOfNode(pANTLR3_BASE_TREE node) {
    return reinterpret_cast<const char *>(node->getText(node)->chars);
}

/** A node created by error recovery needs its own token. Sharing a neighbour's would overwrite that node's text. */
static void recoverMissingIdentifier(MissingWalker *self, ZerudParser *) {
    pMySQLWalker walker = MySQLWalkerNew(self->nodes);
    pANTLR3_BASE_TREE neighbour = self->nodes->tnstream->_LT(self->nodes->tnstream, 5);
    ASSERT_EQ("SELECT", textOfNode(neighbour));
    auto node = static_cast<pANTLR3_BASE_TREE>(
        getMissingTreeNode(walker->pTreeParser->rec, self->nodes->tnstream->istream, nullptr, IDENT, nullptr));
    EXPECT_EQ("<missing IDENT>", textOfNode(node));
    EXPECT_EQ("SELECT", textOfNode(neighbour));
    EXPECT_EQ(IDENT, node->getType(node));
}

TEST(MissingNode, DoesNotChangeItsNeighbours) {
    std::unique_ptr<ZerudParser> owner(ZerudParser::NewParser(ConnMySQL));
    RecognizerDriver<MySQLLexerNew, MySQLParserNew, newMissingWalker> driver;
    EXPECT_TRUE(driver.run(*owner, "SELECT a", 8, /*setStart=*/true));
}
