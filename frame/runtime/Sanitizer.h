#pragma once

#include <cstddef>

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#define ZERUD_SANITIZED
#endif
#endif

#if defined(ZERUD_SANITIZED) || defined(__SANITIZE_ADDRESS__)
#include <sanitizer/asan_interface.h>

/** True in a build with the address sanitizer. */
inline constexpr bool IsSanitized = true;

/** These two functions tell the sanitizer which bytes of an arena are allocated. */
inline void allowAccess(void *start, size_t size) {
    __asan_unpoison_memory_region(start, size);
}
inline void forbidAccess(void *start, size_t size) {
    __asan_poison_memory_region(start, size);
}
#else
inline constexpr bool IsSanitized = false;
inline void allowAccess(void *, size_t) {}
inline void forbidAccess(void *, size_t) {}
#endif

/** The factor by which this build needs more stack than a normal build. */
inline constexpr size_t StackScale = IsSanitized ? 4 : 1;
