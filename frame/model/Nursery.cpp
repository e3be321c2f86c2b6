/*
 * Keeps unowned objects in a ring and destroys nested ones in a loop instead of by recursion.
 */
#include "frame/model/Nursery.h"

#include "frame/model/CodeUnit.h"

void Nursery::add(Ownable *object) {
    object->previous = &ring;
    object->next = ring.next;
    ring.next->previous = object;
    ring.next = object;
}

// `other` must be a different nursery, or the loop would not end.
void Nursery::takeAll(Nursery &other) {
    while (other.ring.next != &other.ring) {
        Ownable *object = other.ring.next;
        object->leaveNursery();
        add(object);
    }
}

void Nursery::clear() {
    while (ring.next != &ring) {
        auto object = static_cast<CodeUnit *>(ring.next);
        // Nested objects join this ring, so the loop reaches them too.
        object->giveNestedTo(*this);
        delete object;
    }
}

void Nursery::destroy(CodeUnit *object) {
    Nursery nested;
    object->giveNestedTo(nested);
    delete object;
}
