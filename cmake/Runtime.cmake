# The recognizers' runtime becomes a part of the library, and takes its memory from our arena: RUNTIME is a copy of its
# archive that calls the functions of frame/runtime/RuntimeMemory.h. The target zerud_runtime makes it.

find_library(ANTLR3_ARCHIVE libantlr3c.a REQUIRED)
set(RUNTIME ${CMAKE_BINARY_DIR}/libzerud_runtime.a)

set(renamed malloc calloc realloc strdup free stderr)
list(TRANSFORM renamed REPLACE ".+" "--redefine-sym=\\0=zerud_\\0")
add_custom_command(
    OUTPUT ${RUNTIME}
    COMMAND ${CMAKE_OBJCOPY} ${renamed} ${ANTLR3_ARCHIVE} ${RUNTIME}
    DEPENDS ${ANTLR3_ARCHIVE}
    COMMENT "Giving the runtime our memory"
    VERBATIM)
add_custom_target(zerud_runtime DEPENDS ${RUNTIME})
