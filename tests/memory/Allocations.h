#pragma once

/**
 * Counts the library's allocations and makes them fail on demand. This covers `new`, `malloc`, the chunks of the
 * arenas, and each block that the ANTLR runtime allocates in an arena. The linker redirects those calls here, which is
 * why the memory tests are a separate executable.
 */
struct Allocations {
    /** Lets `count` allocations succeed and makes the next one fail. With `keepFailing`, all later ones fail too. */
    static void failAfter(long count, bool keepFailing);

    /** Lets all allocations succeed again. Returns true if any has failed since `failAfter`. */
    static bool stopFailing();

    /** Returns the number of blocks and chunks that have not been freed. */
    static long live();
};
