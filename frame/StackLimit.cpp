#include "frame/StackLimit.h"

#include <algorithm>
#include <cstddef>
#include <pthread.h>

#include "frame/runtime/Sanitizer.h"

static constexpr size_t MostUsed = StackScale * 1024 * 1024;

/** For the rules between two guards, for throwing the exception, and for a signal that arrives just then. */
static constexpr size_t Reserve = StackScale * 32 * 1024;

/** The lowest address of the thread's stack, null when it cannot be told. */
static const char *stackBottom() {
    pthread_attr_t attributes;
    void *bottom = nullptr;
    size_t size = 0;
    if (pthread_getattr_np(pthread_self(), &attributes) != 0)
        return nullptr;
    pthread_attr_getstack(&attributes, &bottom, &size);
    pthread_attr_destroy(&attributes);
    return static_cast<const char *>(bottom);
}

const char *stackLimitFromHere() {
    // Asked once per thread: for a process's first thread the answer is read from a file.
    static thread_local const char *const bottom = stackBottom();
    const char *here = static_cast<const char *>(__builtin_frame_address(0));
    const char *limit = here - MostUsed;
    return bottom != nullptr && bottom < here ? std::max(limit, bottom + Reserve) : limit;
}
