#pragma once

class CodeUnit;

/**
 * Holds the objects of one parse that nobody owns: those just built, and those that no owner ever adopts,
 * such as the condition of an IF. An object leaves by itself when an `Owned` takes it.
 */
class Nursery {
public:
    Nursery() = default;
    Nursery(const Nursery &) = delete;
    Nursery &operator=(const Nursery &) = delete;
    ~Nursery() { clear(); }

    /** Takes charge of `unit` until somebody adopts it. */
    void add(CodeUnit *unit);

    /** Destroys every object that is still here. */
    void clear();

private:
    CodeUnit *first = nullptr;
    friend class CodeUnit;
};
