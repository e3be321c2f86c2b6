#include "frame/runtime/Arena.h"

#include <algorithm>
#include <new>
#include <stdexcept>
#include <sys/mman.h>

#include "frame/runtime/Sanitizer.h"

/** Chunks can be large, because pages that are never touched use no physical memory. */
static constexpr size_t ChunkSize = 4 * 1024 * 1024;

static constexpr size_t Alignment = alignof(std::max_align_t);

/** The space after each block, in which the address sanitizer finds accesses beyond its end. */
static constexpr size_t Gap = IsSanitized ? Alignment : 0;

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

void *Arena::allocate(size_t size) {
    const size_t needed = roundedUp(std::max<size_t>(size, 1) + Gap, Alignment);
    if (needed > left)
        nextChunk(needed);
    char *block = next;
    next += needed;
    left -= needed;
    allowAccess(block, size);
    return block;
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
