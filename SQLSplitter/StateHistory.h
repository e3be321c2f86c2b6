#pragma once

#include <cstddef>
#include <vector>

/**
 * The state that a splitter carries from one statement to the next, together with its earlier values, so that a
 * re-split can resume at any statement. A value is stored only when it differs from the previous one.
 */
template <class State>
class StateHistory {
public:
    const State &current() const { return changes.empty() ? initial : changes.back().state; }

    /** Restores the state that was in effect at the start of the statement at `index`. */
    void rewindTo(size_t index) {
        while (!changes.empty() && changes.back().afterIndex >= index)
            changes.pop_back();
    }

    /** Sets the state in effect after the statement at `index`, and discards the states of all later statements. */
    void setAfter(size_t index, const State &state) {
        rewindTo(index);
        if (state != current())
            changes.push_back({index, state});
    }

    /** Returns to the initial state after the statement at `index`. */
    void resetAfter(size_t index) { setAfter(index, initial); }

private:
    struct Change {
        size_t afterIndex;
        State state;
    };

    State initial{};
    std::vector<Change> changes;
};
