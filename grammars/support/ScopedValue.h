#pragma once

/** Assigns a value to a variable, and restores the previous value at the end of the C++ scope or grammar rule. */
template <class T>
class ScopedValue {
public:
    ScopedValue(T &variable, T value) : variable(variable), saved(variable) { variable = value; }
    ~ScopedValue() { variable = saved; }
    ScopedValue(const ScopedValue &) = delete;
    ScopedValue &operator=(const ScopedValue &) = delete;

private:
    T &variable;
    T saved;
};
