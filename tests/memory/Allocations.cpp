#include "tests/memory/Allocations.h"

#include <cerrno>
#include <new>
#include <sys/mman.h>

static bool isArmed = false;
static bool staysArmed = false;
static bool hasFailed = false;
static long succeeding = 0;
static long liveBlocks = 0;

void Allocations::failAfter(long count, bool keepFailing) {
    succeeding = count;
    staysArmed = keepFailing;
    hasFailed = false;
    isArmed = true;
}

bool Allocations::stopFailing() {
    isArmed = false;
    return hasFailed;
}

long Allocations::live() {
    return liveBlocks;
}

static bool fails() {
    if (!isArmed || succeeding-- > 0)
        return false;
    isArmed = staysArmed;
    errno = ENOMEM;
    return hasFailed = true;
}

extern "C" {
void *__real_malloc(size_t size);
void __real_free(void *block);
void *__real_mmap(void *address, size_t size, int protection, int flags, int file, off_t offset);
int __real_munmap(void *address, size_t size);
void *__real_zerud_malloc(size_t size);
void *__real_zerud_calloc(size_t count, size_t size);

void *__wrap_malloc(size_t size) {
    if (fails())
        return nullptr;
    ++liveBlocks;
    return __real_malloc(size);
}

void __wrap_free(void *block) {
    liveBlocks -= block != nullptr;
    __real_free(block);
}

void *__wrap_mmap(void *address, size_t size, int protection, int flags, int file, off_t offset) {
    if (fails())
        return MAP_FAILED;
    ++liveBlocks;
    return __real_mmap(address, size, protection, flags, file, offset);
}

int __wrap_munmap(void *address, size_t size) {
    --liveBlocks;
    return __real_munmap(address, size);
}

void *__wrap_zerud_malloc(size_t size) {
    return fails() ? throw std::bad_alloc() : __real_zerud_malloc(size);
}

void *__wrap_zerud_calloc(size_t count, size_t size) {
    return fails() ? throw std::bad_alloc() : __real_zerud_calloc(count, size);
}
}

void *operator new(size_t size, const std::nothrow_t &) noexcept {
    return __wrap_malloc(size);
}

void *operator new(size_t size) {
    void *block = __wrap_malloc(size);
    return block != nullptr ? block : throw std::bad_alloc();
}

void *operator new[](size_t size) {
    return operator new(size);
}

void operator delete(void *block) noexcept {
    __wrap_free(block);
}

void operator delete(void *block, size_t) noexcept {
    __wrap_free(block);
}

void operator delete[](void *block) noexcept {
    __wrap_free(block);
}

void operator delete[](void *block, size_t) noexcept {
    __wrap_free(block);
}
