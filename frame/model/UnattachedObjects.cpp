#include "frame/model/UnattachedObjects.h"

#include "frame/model/CodeUnit.h"

void UnattachedObjects::add(Ownable *object) {
    object->previous = &ring;
    object->next = ring.next;
    ring.next->previous = object;
    ring.next = object;
}

void UnattachedObjects::takeAll(UnattachedObjects &other) {
    while (other.ring.next != &other.ring) {
        Ownable *object = other.ring.next;
        object->unlink();
        add(object);
    }
}

void UnattachedObjects::clear() {
    while (ring.next != &ring) {
        auto object = static_cast<CodeUnit *>(ring.next);
        object->giveNestedTo(*this);
        delete object;
    }
}

void UnattachedObjects::destroy(CodeUnit *object) {
    UnattachedObjects nested;
    object->giveNestedTo(nested);
    delete object;
}
