#pragma once

/** Gives a variable another value until the end of the block or rule. */
template <class T>
class Restored {
public:
    Restored(T &variable, T value) : variable(variable), before(variable) { variable = value; }
    ~Restored() { variable = before; }
    Restored(const Restored &) = delete;
    Restored &operator=(const Restored &) = delete;

private:
    T &variable;
    T before;
};
