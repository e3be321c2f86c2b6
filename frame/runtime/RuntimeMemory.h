#pragma once

#include <cstddef>
#include <cstdio>

/*
 * What the recognizers' runtime calls in place of the C library: `cmake/Runtime.cmake` renames the calls in its
 * archive, and puts this header before all generated code. The runtime never looks whether it got memory, so these
 * throw `std::bad_alloc` where the C library gives null. They take from the arena in use (`Arena.h`).
 */
extern "C" {
void *zerud_malloc(size_t size);
void *zerud_calloc(size_t count, size_t size);
void *zerud_realloc(void *block, size_t size);
char *zerud_strdup(const char *text);
void zerud_free(void *block);

/** The archive reaches `stderr` in a way that no shared library can, but this copy of it. */
extern FILE *zerud_stderr;
}

#define ANTLR3_MALLOC(size) zerud_malloc(size)
#define ANTLR3_CALLOC(count, size) zerud_calloc(count, size)
#define ANTLR3_REALLOC(block, size) zerud_realloc(block, size)
#define ANTLR3_FREE(block) zerud_free(block)
#define ANTLR3_FREE_FUNC zerud_free
