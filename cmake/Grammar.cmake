# Recognizers are generated into the build folder and compiled as C++.

find_program(ANTLR3 antlr3 REQUIRED)
set(GENERATED ${CMAKE_BINARY_DIR}/generated)

# zerud_grammar(<folder> <grammar> <names of the files made, without ending>)
#
# Adds the recognizers of <folder>/<grammar>.g to ZERUD_GENERATED. The token vocabulary lies beside the grammar, if it
# names one.
function(zerud_grammar folder grammar)
    set(source ${CMAKE_SOURCE_DIR}/${folder}/${grammar}.g)
    set(out ${GENERATED}/${folder})
    file(GLOB vocabulary CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.tokens)

    set(files)
    set(headers)
    foreach(name ${ARGN})
        list(APPEND files ${out}/${name}.c)
        list(APPEND headers ${out}/${name}.h)
    endforeach()
    add_custom_command(
        OUTPUT ${files} ${headers}
        COMMAND ${CMAKE_SOURCE_DIR}/cmake/generate.sh ${source} ${out}
        DEPENDS ${source} ${vocabulary} ${CMAKE_SOURCE_DIR}/cmake/generate.sh
        COMMENT "Generating ${grammar}"
        VERBATIM)
    set_source_files_properties(${files} PROPERTIES
        LANGUAGE CXX
        COMPILE_OPTIONS -w)
    set(ZERUD_GENERATED ${ZERUD_GENERATED} ${files} PARENT_SCOPE)
endfunction()
