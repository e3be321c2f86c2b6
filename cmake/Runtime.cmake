# The ANTLR C runtime is linked statically, and allocates from our arena. RUNTIME is a copy of its archive in which
# malloc and its relatives are renamed to the functions of frame/runtime/RuntimeMemory.h. zerud_runtime builds it.

find_library(ANTLR3_ARCHIVE libantlr3c.a REQUIRED)
set(RUNTIME ${PROJECT_BINARY_DIR}/libzerud_runtime.a)

set(renamed malloc calloc realloc strdup free stderr)
list(TRANSFORM renamed REPLACE ".+" "--redefine-sym=\\0=zerud_\\0")
add_custom_command(
    OUTPUT ${RUNTIME}
    COMMAND ${CMAKE_OBJCOPY} ${renamed} ${ANTLR3_ARCHIVE} ${RUNTIME}
    DEPENDS ${ANTLR3_ARCHIVE}
    COMMENT "Redirecting the allocations of the ANTLR runtime"
    VERBATIM)
add_custom_target(zerud_runtime DEPENDS ${RUNTIME})
