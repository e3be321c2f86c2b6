#pragma once

#include <map>
#include <memory>

#include "frame/RecognizerDriver.h"
#include "tests/Question.h"

/** Stands in for a tree walker, and writes the tree that it gets. */
struct TreeWriter {
    void (*statements)(TreeWriter *, ZerudParser *);
    pANTLR3_COMMON_TREE_NODE_STREAM nodes;
};

/** Adds `node` and all below it to the answer, a line a node. `names` are those of the token types. */
void writeTree(pANTLR3_BASE_TREE node, pANTLR3_UINT8 *names, size_t depth = 0);

template <pANTLR3_UINT8 *Names>
TreeWriter *newTreeWriter(pANTLR3_COMMON_TREE_NODE_STREAM nodes) {
    auto write = [](TreeWriter *self, ZerudParser *) { writeTree(self->nodes->root, Names); };
    return new (Arena::inUse().allocate(sizeof(TreeWriter))) TreeWriter{write, nodes};
}

/** What runs the lexer and the parser of a dialect, and then a `TreeWriter`. */
using NewTreeDriver = std::unique_ptr<ParseDriver> (*)();
std::map<ConnType, NewTreeDriver> &treeDrivers();

/**
 * Lets the question `tree` be asked in a dialect. Each dialect has a source file for it, as its generated headers go
 * with those of no other.
 */
template <auto NewLexer, auto NewParser, pANTLR3_UINT8 *Names>
struct TreeDialect {
    explicit TreeDialect(ConnType dialect) {
        treeDrivers()[dialect] = []() -> std::unique_ptr<ParseDriver> {
            return std::make_unique<RecognizerDriver<NewLexer, NewParser, newTreeWriter<Names>>>();
        };
    }
};
