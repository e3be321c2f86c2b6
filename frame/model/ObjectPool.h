#pragma once

#include <atomic>
#include <cstddef>
#include <cstdlib>
#include <mutex>
#include <new>

/**
 * The memory of one model class. Keeps up to 100 released blocks and hands the last one out first, so that the
 * next parse reuses what the previous one freed. Shared by all parser objects of the process.
 */
template <class T>
class ObjectPool {
public:
    static constexpr std::size_t Limit = 100;

    /** The pool of `T`. */
    static ObjectPool &instance() {
        static ObjectPool pool;
        static const Closing atExit{pool};
        return pool;
    }

    /** A block of the size of a `T`. Throws `std::bad_alloc` when there is none. */
    void *allocate() {
        // A large parse finds most pools empty, and the next one full: neither needs the lock then.
        if (count > 0) {
            std::lock_guard<std::mutex> guard(lock);
            if (count > 0)
                return blocks[--count];
        }
        if (void *block = std::malloc(sizeof(T)))
            return block;
        throw std::bad_alloc();
    }

    void release(void *block) noexcept {
        if (count < limit) {
            std::lock_guard<std::mutex> guard(lock);
            if (count < limit) {
                blocks[count++] = block;
                return;
            }
        }
        std::free(block);
    }

private:
    /**
     * Frees the blocks when the library is unloaded. The pool itself stays usable: a host may hold its parser object
     * in a static variable, which is destroyed later.
     */
    struct Closing {
        ObjectPool &pool;
        ~Closing() {
            std::lock_guard<std::mutex> guard(pool.lock);
            pool.limit = 0;
            while (pool.count > 0)
                std::free(pool.blocks[--pool.count]);
        }
    };

    constexpr ObjectPool() = default;

    void *blocks[Limit] = {};
    std::atomic<std::size_t> count{0};
    std::atomic<std::size_t> limit{Limit};
    std::mutex lock;
};

/** Makes `Class` take its memory from its own pool. Stands in the public part of every model class. */
#define ZERUD_POOLED(Class)                               \
    static void *operator new(std::size_t) {              \
        return ObjectPool<Class>::instance().allocate();  \
    }                                                     \
    static void operator delete(void *block) {            \
        if (block != nullptr)                             \
            ObjectPool<Class>::instance().release(block); \
    }
