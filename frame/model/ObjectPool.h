#pragma once

#include <atomic>
#include <cstddef>
#include <cstdlib>
#include <mutex>
#include <new>

/**
 * The allocator of one model class. It keeps up to 100 released blocks and reuses the most recent first, so a parse
 * reuses the memory that the previous parse freed. All parser objects in the process share the pool.
 *
 * No thread waits for the pool. While another thread uses it, blocks come from the system and go back there. Otherwise
 * the child of a `fork` could wait forever for a thread that exists only in its parent.
 */
template <class T>
class ObjectPool {
public:
    static constexpr std::size_t Limit = 100;

    /** The pool of `T`. */
    static ObjectPool &instance() {
        static ObjectPool pool;
        static const Cleanup atExit{pool};
        return pool;
    }

    /** Returns a block of the size of a `T`. Throws `std::bad_alloc` if memory runs out. */
    void *allocate() {
        // Check before locking, as `release` does: a pool is mostly empty while a large model is built, and mostly full
        // while the model is freed.
        if (count > 0) {
            std::unique_lock<std::mutex> guard(lock, std::try_to_lock);
            if (guard && count > 0)
                return blocks[--count];
        }
        if (void *block = std::malloc(sizeof(T)))
            return block;
        throw std::bad_alloc();
    }

    void release(void *block) noexcept {
        if (count < limit) {
            std::unique_lock<std::mutex> guard(lock, std::try_to_lock);
            if (guard && count < limit) {
                blocks[count++] = block;
                return;
            }
        }
        std::free(block);
    }

private:
    /**
     * Frees the blocks when the library is unloaded. The pool itself remains usable, because a host may keep its parser
     * object in a static variable that is destroyed later.
     */
    struct Cleanup {
        ObjectPool &pool;
        ~Cleanup() {
            std::unique_lock<std::mutex> guard(pool.lock, std::try_to_lock);
            pool.limit = 0;
            while (guard && pool.count > 0)
                std::free(pool.blocks[--pool.count]);
        }
    };

    constexpr ObjectPool() = default;

    void *blocks[Limit] = {};
    std::atomic<std::size_t> count{0};
    std::atomic<std::size_t> limit{Limit};
    std::mutex lock;
};

/** Makes `Class` allocate from its own pool. Every model class has this in its public section. */
#define ZERUD_POOLED(Class)                               \
    static void *operator new(std::size_t) {              \
        return ObjectPool<Class>::instance().allocate();  \
    }                                                     \
    static void operator delete(void *block) {            \
        if (block != nullptr)                             \
            ObjectPool<Class>::instance().release(block); \
    }
