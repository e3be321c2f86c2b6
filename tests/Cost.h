#pragma once

#include <algorithm>
#include <ctime>
#include <fstream>
#include <limits>
#include <string>

/* What work costs, measured so that a busy machine changes little of it. */

/**
 * The seconds of processor time that `work` takes this thread; waiting for a processor is not among them. Others can
 * still slow a run down through the caches, but never speed it up: so it is the least of some runs. With a `limit` to
 * compare with, they end as soon as one keeps it, and go on for longer while none does.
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
    // Ten seconds are no accident.
    for (int runs = limit > 0 ? 10 : 3; runs > 0 && least >= limit && spent < 10; --runs) {
        double before = now();
        work();
        double time = now() - before;
        least = std::min(least, time);
        spent += time;
    }
    return least;
}

/** A line of the process's own accounts, in bytes: `VmRSS` is the memory in use now, `VmHWM` the most that ever was. */
inline double accountOf(const std::string &name) {
    std::ifstream accounts("/proc/self/status");
    for (std::string word; accounts >> word;) {
        double size;
        if (word == name + ":" && accounts >> size)
            return size * 1024;
    }
    return 0;
}
