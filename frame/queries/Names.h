#pragma once

#include <string>
#include <vector>

#include "frame/AnswerRecords.h"

/** A completion result before it is converted to a `PossibleIdent`. An empty string becomes null there. */
struct Name {
    std::string qualifier;
    std::string name;
    std::string alias;
    int kind = PossibleIdent::Column;
    int context = PossibleIdent::Expression;
};

/** The names of an answer, in the order in which they were found. */
using Names = std::vector<Name>;

/** Sorts by qualifier, name and alias, ignoring case, then by kind and context. Keeps the first of any duplicates. */
void sortAndMerge(Names &names);
