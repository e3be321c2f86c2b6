#pragma once

/** Gives a variable another value until the end of the block or rule. */
template <class T>
class ScopedValue {
public:
    ScopedValue(T &variable, T value) : variable(variable), before(variable) { variable = value; }
    ~ScopedValue() { variable = before; }
    ScopedValue(const ScopedValue &) = delete;
    ScopedValue &operator=(const ScopedValue &) = delete;

private:
    T &variable;
    T before;
};
