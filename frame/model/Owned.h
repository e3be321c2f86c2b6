#pragma once

#include <memory>
#include <vector>

#include "frame/model/UnattachedObjects.h"

/**
 * A unique owning pointer to a model object. Taking ownership removes the object from its `UnattachedObjects` list, so
 * it is never freed twice.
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

    /** Transfers ownership of the object to `unattached`. */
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

/** Transfers ownership of all objects in `list` to `unattached`. */
template <class T>
void giveAllTo(UnattachedObjects &unattached, std::vector<Owned<T>> &list) {
    for (Owned<T> &object : list)
        object.giveTo(unattached);
}

/** Appends `object` to a list in the model. Null is ignored. */
template <class List, class T>
void append(List &list, T *object) {
    if (object == nullptr)
        return;
    // The smallest block that malloc returns has room for three pointers anyway.
    if (list.empty())
        list.reserve(3);
    list.push_back(object);
}
