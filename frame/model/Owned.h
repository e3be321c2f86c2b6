#pragma once

#include <memory>

/** The one owner of a model object. Taking an object fetches it out of the nursery, so it is never freed twice. */
template <class T>
class Owned {
public:
    Owned() = default;
    Owned(T *object) : object(object) {
        if (object != nullptr)
            object->leaveNursery();
    }

    T *get() const { return object.get(); }
    T *operator->() const { return object.get(); }
    explicit operator bool() const { return object != nullptr; }

private:
    std::unique_ptr<T> object;
};
