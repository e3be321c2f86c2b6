#pragma once

/**
 * The lowest address that the calling thread's stack may grow down to from here: 1 MB on, or less when the thread has
 * less left, and 64 KB on a stack that is not the thread's own. Some room stays below it for calls that do not nest.
 */
const char *stackLimitFromHere();
