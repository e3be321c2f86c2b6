#pragma once

#include <cstddef>
#include <vector>

/**
 * What a splitter carries from one statement to the next, with its earlier values, so that a re-split can resume at any
 * statement. Only changes are stored.
 */
template <class State>
class StateHistory {
public:
    State current() const { return changes.empty() ? State() : changes.back().state; }

    /** Goes back to the state at the start of the statement at `index`. */
    void rewindTo(size_t index) {
        while (!changes.empty() && changes.back().afterIndex >= index)
            changes.pop_back();
    }

    /** Sets the state that follows the statement at `index`, which is the last one now. */
    void setAfter(size_t index, const State &state) {
        rewindTo(index);
        if (state != current())
            changes.push_back({index, state});
    }

private:
    struct Change {
        size_t afterIndex;
        State state;
    };

    std::vector<Change> changes;
};
