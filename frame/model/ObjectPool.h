#pragma once

#include <cstddef>
#include <cstdlib>
#include <mutex>
#include <new>
#include <vector>

/**
 * The memory of one model class. Keeps up to 100 released blocks and hands the last one out first, so that the
 * next parse reuses what the previous one freed. Shared by all parser objects of the process.
 */
template <class T>
class ObjectPool {
public:
    static constexpr std::size_t Limit = 100;

    /** The pool of `T`, made when the first object of that class is. */
    static ObjectPool &instance() {
        static ObjectPool pool;
        return pool;
    }

    /** A block of the size of a `T`. Throws `std::bad_alloc` when there is none. */
    void *allocate() {
        void *block = nullptr;
        {
            std::lock_guard<std::mutex> guard(lock);
            if (!blocks.empty()) {
                block = blocks.back();
                blocks.pop_back();
            }
        }
        if (block == nullptr)
            block = std::malloc(sizeof(T));
        if (block == nullptr)
            throw std::bad_alloc();
        return block;
    }

    void release(void *block) noexcept {
        {
            std::lock_guard<std::mutex> guard(lock);
            if (blocks.size() < Limit) {
                blocks.push_back(block);
                return;
            }
        }
        std::free(block);
    }

    ~ObjectPool() {
        for (void *block : blocks)
            std::free(block);
    }

private:
    ObjectPool() { blocks.reserve(Limit); }

    std::vector<void *> blocks;
    std::mutex lock;
};

/** Makes `Class` take its memory from its own pool. Stands in the public part of every model class. */
#define ZERUD_POOLED(Class)                                                                     \
    static void *operator new(std::size_t) { return ObjectPool<Class>::instance().allocate(); } \
    static void operator delete(void *block) {                                                  \
        if (block != nullptr)                                                                   \
            ObjectPool<Class>::instance().release(block);                                       \
    }
