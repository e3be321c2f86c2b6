#pragma once

#include <memory>
#include <vector>

#include "frame/model/UnattachedObjects.h"

/**
 * The one owner of a model object, and a pointer to it. Taking an object fetches it out of the unattached, so that it
 * is never freed twice.
 */
template <class T>
class Owned {
public:
    Owned(T *object = nullptr) : object(object) {
        if (object != nullptr)
            object->unlink();
    }
    template <class Other>
    Owned(const Owned<Other> &) = delete;

    T *operator->() const { return object.get(); }
    operator T *() const { return object.get(); }

    /** Leaves the object to `unattached`. */
    void giveTo(UnattachedObjects &unattached) {
        if (object != nullptr)
            unattached.add(object.release());
    }

private:
    struct Destroy {
        void operator()(T *object) const { UnattachedObjects::destroy(object); }
    };

    std::unique_ptr<T, Destroy> object;
};

/** Leaves all objects of `list` to `unattached`. */
template <class T>
void giveAllTo(UnattachedObjects &unattached, std::vector<Owned<T>> &list) {
    for (Owned<T> &object : list)
        object.giveTo(unattached);
}

/** Appends `object` to a list of the model; null is ignored. */
template <class List, class T>
void append(List &list, T *object) {
    if (object == nullptr)
        return;
    // The smallest block of memory has room for three pointers.
    if (list.empty())
        list.reserve(3);
    list.push_back(object);
}
