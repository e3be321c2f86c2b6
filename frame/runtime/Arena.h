#pragma once

#include <cstddef>
#include <vector>

/**
 * The memory of recognizers and their runtime. Nothing in it is freed on its own: all of it goes at once, also when an
 * exception has left the runtime half-way. It comes straight from the system, and leaves the host's allocator alone.
 */
class Arena {
public:
    /** Lets the runtime take its memory from an arena on this thread, until the end of the block. */
    class Use {
    public:
        explicit Use(Arena &arena);
        ~Use();
        Use(const Use &) = delete;
        Use &operator=(const Use &) = delete;

    private:
        Arena *const before;
    };

    Arena() = default;
    ~Arena();
    Arena(const Arena &) = delete;
    Arena &operator=(const Arena &) = delete;

    /** The arena of the innermost `Use`. Throws `std::logic_error` without one. */
    static Arena &inUse();

    /** A block that lives until the next `rewind`. Throws `std::bad_alloc` when the system has no memory for it. */
    void *allocate(size_t size);

    /** The same, filled with zeros. */
    void *allocateZeroed(size_t size);

    /** A block of `size` bytes that begins with those of `block`, which may be null; often the same one. */
    void *reallocate(void *block, size_t size);

    /** Ends all blocks, and keeps their memory for the next ones: fetching it anew takes longer than a parse. */
    void rewind();

    /** Gives back the memory that no block has needed since the call before. */
    void trim();

private:
    struct Chunk {
        char *start;
        size_t size;
        char *untouched; ///< from here on no block has ever lain
    };

    void *take(size_t size, bool zeroed);

    /** Goes on to a chunk that has room for `size` bytes. */
    void nextChunk(size_t size);

    std::vector<Chunk> chunks;
    size_t chunksInUse = 0;
    size_t chunksNeeded = 0; ///< the most that were in use since the last `trim`

    /** What is left of the last chunk in use. */
    char *next = nullptr;
    size_t left = 0;
};
