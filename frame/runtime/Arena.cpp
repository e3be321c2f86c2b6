#include "frame/runtime/Arena.h"

#include <algorithm>
#include <cstring>
#include <new>
#include <stdexcept>
#include <sys/mman.h>

#include "frame/runtime/Sanitizer.h"

/** Chunks can be large, because pages that are never touched use no physical memory. */
static constexpr size_t ChunkSize = 4 * 1024 * 1024;

/** Each block is preceded by a header that stores its size, padded to keep the block aligned. */
static constexpr size_t HeaderSize = alignof(std::max_align_t);

static thread_local Arena *current = nullptr;

Arena::Use::Use(Arena &arena) : previous(current) {
    current = &arena;
}

Arena::Use::~Use() {
    current = previous;
}

Arena::~Arena() {
    chunksNeeded = chunksInUse = 0;
    trim();
}

Arena &Arena::inUse() {
    if (current == nullptr)
        throw std::logic_error("the ANTLR runtime was called without an Arena::Use");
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
    size_t needed = HeaderSize + roundedUp(size, HeaderSize);
    if (needed > left)
        nextChunk(needed);
    char *block = next + HeaderSize;
    next += needed;
    left -= needed;
    setSize(block, size);
    allowAccess(block, size);
    return block;
}

void *Arena::reallocate(void *block, size_t size) {
    if (block == nullptr)
        return allocate(size);
    size_t oldSize = sizeOf(block);
    if (size <= oldSize)
        return block;
    // At least double the size: the ANTLR runtime grows some lists one entry at a time, and the abandoned blocks would
    // otherwise take quadratic memory.
    void *larger = std::memcpy(allocate(std::max(size, 2 * oldSize)), block, oldSize);
    forbidAccess(block, oldSize);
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
        chunks.insert(chunks.begin() + static_cast<ptrdiff_t>(chunksInUse), {static_cast<char *>(start), size});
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
