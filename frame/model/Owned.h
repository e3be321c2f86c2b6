#pragma once

#include <memory>
#include <vector>

#include "frame/model/Nursery.h"

/**
 * The one owner of a model object, and a pointer to it. Taking an object fetches it out of the nursery, so that it is
 * never freed twice.
 */
template <class T>
class Owned {
public:
    Owned(T *object = nullptr) : object(object) {
        if (object != nullptr)
            object->leaveNursery();
    }
    template <class Other>
    Owned(const Owned<Other> &) = delete;

    T *operator->() const { return object.get(); }
    operator T *() const { return object.get(); }

    /** Leaves the object to `nursery`. */
    void giveTo(Nursery &nursery) {
        if (object != nullptr)
            nursery.add(object.release());
    }

private:
    struct Destroy {
        void operator()(T *object) const { Nursery::destroy(object); }
    };

    std::unique_ptr<T, Destroy> object;
};

/** Leaves all objects of `list` to `nursery`. */
template <class T>
void giveAllTo(Nursery &nursery, std::vector<Owned<T>> &list) {
    for (Owned<T> &object : list)
        object.giveTo(nursery);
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
