#include "frame/model/Nursery.h"

#include "frame/model/CodeUnit.h"

void Nursery::add(CodeUnit *unit) {
    unit->nursery = this;
    unit->next = first;
    if (first != nullptr)
        first->previous = unit;
    first = unit;
}

void Nursery::clear() {
    while (first != nullptr)
        delete first;
}
