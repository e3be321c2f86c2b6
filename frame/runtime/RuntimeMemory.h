#pragma once

#include <cstddef>
#include <cstdio>

/*
 * The allocation functions that the ANTLR runtime calls instead of the C library's. `cmake/Runtime.cmake` renames the
 * calls in the runtime's static library, and the build includes this header before all generated code. The functions
 * allocate from the current arena (`Arena.h`). The ANTLR runtime does not reliably check for null, so they throw
 * `std::bad_alloc` when memory runs out.
 */
extern "C" {
void *zerud_malloc(size_t size);
void *zerud_calloc(size_t count, size_t size);
void *zerud_realloc(void *block, size_t size); ///< always throws, because no code that we use calls it
char *zerud_strdup(const char *text);
void zerud_free(void *block);

/** A copy of `stderr` for the ANTLR runtime, whose reference to the real one cannot be linked into a shared library. */
extern FILE *zerud_stderr;
}

#define ANTLR3_MALLOC(size) zerud_malloc(size)
#define ANTLR3_CALLOC(count, size) zerud_calloc(count, size)
#define ANTLR3_REALLOC(block, size) zerud_realloc(block, size)
#define ANTLR3_FREE(block) zerud_free(block)
#define ANTLR3_FREE_FUNC zerud_free
