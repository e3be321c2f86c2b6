#include "frame/queries/Records.h"

#include <algorithm>

const char *copyNonEmpty(std::string_view text) {
    if (text.empty())
        return nullptr;
    char *copy = new char[text.size() + 1];
    *std::copy(text.begin(), text.end(), copy) = '\0';
    return copy;
}

void freeRecord(PossibleIdent *record) {
    if (record == nullptr)
        return;
    delete[] record->qualifier;
    delete[] record->name;
    delete[] record->alias;
    delete record;
}

void freeRecord(VariableIdent *record) {
    if (record == nullptr)
        return;
    delete[] record->qualifier;
    delete[] record->name;
    delete[] record->typeText;
    delete record;
}

void freeRecord(CompoundStmtIdent *record) {
    if (record == nullptr)
        return;
    delete[] record->qualifier;
    delete[] record->name;
    delete[] record->typeText;
    for (const auto *list : {&record->parameters, &record->variables})
        for (VariableIdent *variable : *list)
            freeRecord(variable);
    for (const auto *list : {&record->programs, &record->blocks})
        for (CompoundStmtIdent *block : *list)
            freeRecord(block);
    delete record;
}
