#pragma once

/**
 * Counts what the library allocates, and lets it fail: blocks of `new` and `malloc`, the arenas' chunks, and each block
 * of the runtime in these. The linker leads the calls here, so these tests are a program of their own.
 */
struct Allocations {
    /** Lets that many allocations succeed and the next one fail; with `forGood` all later ones too. */
    static void failAfter(long count, bool forGood);

    /** Lets all succeed again. True when one has failed. */
    static bool stopFailing();

    /** The blocks and chunks that are not freed yet. */
    static long live();
};
