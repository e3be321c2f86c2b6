#include "frame/runtime/Arena.h"

#include <algorithm>
#include <cstring>
#include <new>
#include <stdexcept>
#include <sys/mman.h>

#include "frame/runtime/Sanitizer.h"

/** Pages that no block has touched cost nothing. */
static constexpr size_t ChunkSize = 4 * 1024 * 1024;

/** Before each block stands its size, in as many bytes as keep the block aligned. */
static constexpr size_t HeaderSize = alignof(std::max_align_t);

static thread_local Arena *current = nullptr;

Arena::Use::Use(Arena &arena) : before(current) {
    current = &arena;
}

Arena::Use::~Use() {
    current = before;
}

Arena::~Arena() {
    chunksNeeded = chunksInUse = 0;
    trim();
}

Arena &Arena::inUse() {
    if (current == nullptr)
        throw std::logic_error("the recognizers' runtime is called without an Arena::Use");
    return *current;
}

static size_t roundedUp(size_t size, size_t unit) {
    return (size + unit - 1) / unit * unit;
}

__attribute__((no_sanitize("address"))) static size_t sizeOf(const void *block) {
    return static_cast<const size_t *>(block)[-1];
}

__attribute__((no_sanitize("address"))) static void setSize(void *block, size_t size) {
    static_cast<size_t *>(block)[-1] = size;
}

void *Arena::allocate(size_t size) {
    return take(size, false);
}

void *Arena::allocateZeroed(size_t size) {
    return take(size, true);
}

void *Arena::take(size_t size, bool zeroed) {
    size_t needed = HeaderSize + roundedUp(size, HeaderSize);
    if (needed > left)
        nextChunk(needed);
    char *block = next + HeaderSize;
    next += needed;
    left -= needed;
    setSize(block, size);
    allowAccess(block, size);
    // New pages hold zeros already, and most of the runtime's pools are never used.
    char *&untouched = chunks[chunksInUse - 1].untouched;
    if (zeroed && block < untouched)
        std::memset(block, 0, size);
    untouched = std::max(untouched, next);
    return block;
}

void *Arena::reallocate(void *block, size_t size) {
    if (block == nullptr)
        return allocate(size);
    size_t before = sizeOf(block);
    if (size <= before)
        return block;
    // The runtime lets some lists grow by one entry at a time: their old blocks would add up to the square.
    void *larger = std::memcpy(allocate(std::max(size, 2 * before)), block, before);
    forbidAccess(block, before);
    return larger;
}

void Arena::nextChunk(size_t size) {
    if (chunksInUse == chunks.size() || chunks[chunksInUse].size < size) {
        if (chunks.size() == chunks.capacity())
            chunks.reserve(2 * chunks.size() + 1);
        size = roundedUp(size, ChunkSize);
        void *start = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
        if (start == MAP_FAILED)
            throw std::bad_alloc();
        forbidAccess(start, size);
        auto first = static_cast<char *>(start);
        chunks.insert(chunks.begin() + static_cast<ptrdiff_t>(chunksInUse), {first, size, first});
    }
    next = chunks[chunksInUse].start;
    left = chunks[chunksInUse].size;
    chunksNeeded = std::max(chunksNeeded, ++chunksInUse);
}

void Arena::rewind() {
    for (; chunksInUse > 0; --chunksInUse)
        forbidAccess(chunks[chunksInUse - 1].start, chunks[chunksInUse - 1].size);
    left = 0;
}

void Arena::trim() {
    for (; chunks.size() > std::max(chunksNeeded, chunksInUse); chunks.pop_back()) {
        allowAccess(chunks.back().start, chunks.back().size);
        munmap(chunks.back().start, chunks.back().size);
    }
    chunksNeeded = 0;
}
