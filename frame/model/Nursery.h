#pragma once

class CodeUnit;

/** What a `Nursery` may hold: a link of its ring, or a ring of its own. */
class Ownable {
public:
    Ownable() = default;
    Ownable(const Ownable &) = delete;
    Ownable &operator=(const Ownable &) = delete;
    ~Ownable() { leaveNursery(); }

    /** Called when somebody takes ownership. */
    void leaveNursery() {
        previous->next = next;
        next->previous = previous;
        previous = next = this;
    }

private:
    Ownable *previous = this;
    Ownable *next = this;
    friend class Nursery;
};

/**
 * Holds the objects of one parse that nobody owns: those just built, and those that no owner ever adopts,
 * such as the condition of an IF. An object leaves by itself when an `Owned` takes it.
 */
class Nursery {
public:
    ~Nursery() { clear(); }

    /** Takes charge of `object` until somebody adopts it. */
    void add(Ownable *object);

    /** Takes charge of all that `other` holds. */
    void takeAll(Nursery &other);

    /** Destroys every object that is still here. */
    void clear();

    /** Destroys `object` with all that it owns. However deep that nests, it takes no memory and the same stack. */
    static void destroy(CodeUnit *object);

private:
    Ownable ring;
};
