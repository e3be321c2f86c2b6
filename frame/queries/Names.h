#pragma once

#include <set>
#include <string>
#include <vector>

#include "frame/AnswerRecords.h"

/** The content of a `PossibleIdent`; an empty text stands for none. */
struct Name {
    std::string qualifier;
    std::string name;
    std::string alias;
    int kind = PossibleIdent::Column;
    int context = PossibleIdent::Expression;
};

/** Sorts by the texts, ignoring case, then by kind and context. */
bool operator<(const Name &a, const Name &b);

/** Collects the names of an answer, each once. */
class Names {
public:
    void add(Name name);

    /** True once for each `list`: its names need not be added a second time. */
    bool isNew(const void *list) { return lists.insert(list).second; }

    /** The names as they were found; they stay with this object. */
    const std::vector<const Name *> &found() const { return inOrder; }

    const std::set<Name> &sorted() const { return names; }

private:
    std::set<Name> names;
    std::vector<const Name *> inOrder;
    std::set<const void *> lists;
};
