#include "frame/StackLimit.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <pthread.h>

#include "frame/runtime/Sanitizer.h"

static constexpr size_t MaxUse = StackScale * 1024 * 1024;

/**
 * Room below the limit for the rules that run between two checks, for throwing the exception, and for a signal handler.
 */
static constexpr size_t Reserve = StackScale * 32 * 1024;

/**
 * The allowance on a stack of unknown size. On a 128 KB stack, this and `Reserve` leave 32 KB for the host's frames.
 */
static constexpr size_t MaxUseOfUnknownStack = StackScale * 64 * 1024;

/**
 * Caps the reported stack size. An unlimited stack is reported as extending down to the next mapping, but other stacks
 * may be allocated in that space later.
 */
static constexpr size_t MaxStackSize = 1024 * 1024 * 1024;

namespace {
struct Stack {
    uintptr_t bottom = 0;
    uintptr_t top = 0;
};
} // namespace

/** Returns the address range of the thread's own stack, or an empty range if it cannot be determined. */
static Stack threadStack() {
    pthread_attr_t attributes;
    void *bottom = nullptr;
    size_t size = 0;
    if (pthread_getattr_np(pthread_self(), &attributes) != 0)
        return {};
    pthread_attr_getstack(&attributes, &bottom, &size);
    pthread_attr_destroy(&attributes);
    const uintptr_t top = reinterpret_cast<uintptr_t>(bottom) + size;
    return {top - std::min(size, MaxStackSize), top};
}

const char *stackLimitFromHere() {
    // Cached per thread, because for the main thread the C library has to read a file to find the range.
    static thread_local const Stack stack = threadStack();
    const auto here = reinterpret_cast<uintptr_t>(__builtin_frame_address(0));
    const bool isThreadStack = stack.bottom < here && here < stack.top;
    const uintptr_t limit =
        isThreadStack ? std::max(here - MaxUse, stack.bottom + Reserve) : here - MaxUseOfUnknownStack;
    return reinterpret_cast<const char *>(limit);
}
