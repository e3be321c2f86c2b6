#pragma once

/**
 * Returns the lowest address that the stack may grow down to during a parse: 1 MB below the current frame, or less if
 * the thread has less stack left. On a stack that is not the thread's own, the allowance is 64 KB. Some room remains
 * below the limit for non-recursive calls.
 */
const char *stackLimitFromHere();
