#pragma once

#include <algorithm>
#include <ctime>
#include <fstream>
#include <limits>
#include <string>

/* Measurements of time and memory that are robust on a busy machine. */

/**
 * Returns the CPU time, in seconds, that this thread spends in `work`. Other processes can still slow a run down
 * through the caches, but never speed it up, so the result is the minimum of several runs. If a `limit` is given,
 * measuring stops at the first run below the limit, and more runs are tried before giving up.
 */
template <class Work>
double processorTime(Work work, double limit = 0) {
    auto now = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
    };
    double least = std::numeric_limits<double>::max();
    double spent = 0;
    // Stop after ten seconds in total: noise cannot explain that much time.
    for (int runs = limit > 0 ? 10 : 3; runs > 0 && least >= limit && spent < 10; --runs) {
        double before = now();
        work();
        double time = now() - before;
        least = std::min(least, time);
        spent += time;
    }
    return least;
}

/** Returns a field of /proc/self/status in bytes: `VmRSS` is the current resident memory, and `VmHWM` its peak. */
inline double memoryStatus(const std::string &name) {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;) {
        double size;
        if (word == name + ":" && status >> size)
            return size * 1024;
    }
    return 0;
}
