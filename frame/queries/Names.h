#pragma once

#include <string>
#include <vector>

#include "frame/AnswerRecords.h"

/** What becomes a `PossibleIdent` once an answer is complete. An empty text stands for none. */
struct Name {
    std::string qualifier;
    std::string name;
    std::string alias;
    int kind = PossibleIdent::Column;
    int context = PossibleIdent::Expression;
};

/** The names of an answer, in the order in which they were found. */
using Names = std::vector<Name>;

/** Sorts by the texts, ignoring case, then by kind and context, and keeps the first of those that are equal. */
void sortAndMerge(Names &names);
