#include <pthread.h>

#include <gtest/gtest.h>

#include "frame/StackLimit.h"

/** How far the stack may grow down in a thread that has `size` bytes of it. */
static long roomInThread(size_t size) {
    long room = 0;
    pthread_attr_t attributes;
    pthread_attr_init(&attributes);
    pthread_attr_setstacksize(&attributes, size);
    auto measure = [](void *room) -> void * {
        *static_cast<long *>(room) = static_cast<char *>(__builtin_frame_address(0)) - stackLimitFromHere();
        return nullptr;
    };
    pthread_t thread;
    pthread_create(&thread, &attributes, measure, &room);
    pthread_join(thread, nullptr);
    pthread_attr_destroy(&attributes);
    return room;
}

TEST(StackLimit, FollowsTheThread) {
    static constexpr long KB = 1024;
    long ofLarge = roomInThread(8192 * KB);
    EXPECT_GE(ofLarge, 1024 * KB);
    EXPECT_LT(ofLarge, 1100 * KB);

    long ofSmall = roomInThread(512 * KB);
    EXPECT_GT(ofSmall, 256 * KB);
    EXPECT_LT(ofSmall, 496 * KB);
}
