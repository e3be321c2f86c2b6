#pragma once

class CodeUnit;

/** A link in the circular list of an `UnattachedObjects`. An object that is in no list links to itself. */
class Ownable {
public:
    Ownable() = default;
    Ownable(const Ownable &) = delete;
    Ownable &operator=(const Ownable &) = delete;
    ~Ownable() { unlink(); }

    /** Removes the object from its list. Called when an `Owned` takes ownership. */
    void unlink() {
        previous->next = next;
        next->previous = previous;
        previous = next = this;
    }

private:
    Ownable *previous = this;
    Ownable *next = this;
    friend class UnattachedObjects;
};

/**
 * Owns the model objects of one parse that have no other owner: those that were just built, and those that are never
 * attached to the model, such as the condition of an IF. An object leaves the list automatically when an `Owned` takes
 * it.
 */
class UnattachedObjects {
public:
    ~UnattachedObjects() { clear(); }

    /** Owns `object` until an `Owned` takes it. */
    void add(Ownable *object);

    /** Moves all objects from `other` to this list. */
    void takeAll(UnattachedObjects &other);

    /** Destroys every object that is still in the list. */
    void clear();

    /** Destroys `object` and everything that it owns, at any depth, without allocating and in constant stack space. */
    static void destroy(CodeUnit *object);

private:
    Ownable ring;
};
