#pragma once

class CodeUnit;

/** What a `UnattachedObjects` may hold: a link of its ring, or a ring of its own. */
class Ownable {
public:
    Ownable() = default;
    Ownable(const Ownable &) = delete;
    Ownable &operator=(const Ownable &) = delete;
    ~Ownable() { unlink(); }

    /** Called when somebody takes ownership. */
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
 * Holds the objects of one parse that nobody owns: those just built, and those that no owner ever adopts,
 * such as the condition of an IF. An object leaves by itself when an `Owned` takes it.
 */
class UnattachedObjects {
public:
    ~UnattachedObjects() { clear(); }

    /** Takes charge of `object` until somebody adopts it. */
    void add(Ownable *object);

    /** Takes charge of all that `other` holds. */
    void takeAll(UnattachedObjects &other);

    /** Destroys every object that is still here. */
    void clear();

    /** Destroys `object` with all that it owns. However deep that nests, it takes no memory and the same stack. */
    static void destroy(CodeUnit *object);

private:
    Ownable ring;
};
