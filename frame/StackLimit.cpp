#include "frame/StackLimit.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <pthread.h>

#include "frame/runtime/Sanitizer.h"

static constexpr size_t MostUsed = StackScale * 1024 * 1024;

/** For the rules between two guards, for throwing the exception, and for a signal that arrives just then. */
static constexpr size_t Reserve = StackScale * 32 * 1024;

/** On a stack of unknown size. With the reserve, that leaves the host's own frames a quarter of 128 KB. */
static constexpr size_t MostUsedOfUnknown = StackScale * 64 * 1024;

/** A stack without a limit is reported to reach down to the next mapping, where other stacks may be made later. */
static constexpr size_t LargestStack = 1024 * 1024 * 1024;

namespace {
struct Stack {
    uintptr_t bottom = 0;
    uintptr_t top = 0;
};
} // namespace

/** The addresses of the thread's own stack; empty when they cannot be told. */
static Stack threadStack() {
    pthread_attr_t attributes;
    void *bottom = nullptr;
    size_t size = 0;
    if (pthread_getattr_np(pthread_self(), &attributes) != 0)
        return {};
    pthread_attr_getstack(&attributes, &bottom, &size);
    pthread_attr_destroy(&attributes);
    const uintptr_t top = reinterpret_cast<uintptr_t>(bottom) + size;
    return {top - std::min(size, LargestStack), top};
}

const char *stackLimitFromHere() {
    // Asked once per thread: for a process's first thread the answer is read from a file.
    static thread_local const Stack stack = threadStack();
    const auto here = reinterpret_cast<uintptr_t>(__builtin_frame_address(0));
    const bool isThreadStack = stack.bottom < here && here < stack.top;
    const uintptr_t limit =
        isThreadStack ? std::max(here - MostUsed, stack.bottom + Reserve) : here - MostUsedOfUnknown;
    return reinterpret_cast<const char *>(limit);
}
