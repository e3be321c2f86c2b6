# Recognizers are generated into the build folder and compiled as C++.

find_program(ANTLR3 antlr3 REQUIRED)
set(GENERATED ${CMAKE_BINARY_DIR}/generated)

# zerud_grammar(<folder> <grammar> <names of the files made, without ending> [AFTER <grammar>])
#
# Adds the recognizers of <folder>/<grammar>.g to ZERUD_GENERATED. A hand-written token vocabulary beside the grammar
# is found by the generator; AFTER names the grammar whose tokens this one shares.
function(zerud_grammar folder grammar)
    cmake_parse_arguments(PARSE_ARGV 2 arg "" "AFTER" "")
    set(source ${CMAKE_SOURCE_DIR}/${folder}/${grammar}.g)
    set(out ${GENERATED}/${folder})
    file(GLOB vocabulary CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.tokens)
    set(copying)
    if(vocabulary)
        set(copying COMMAND ${CMAKE_COMMAND} -E copy_if_different ${vocabulary} ${out})
    endif()
    set(shared)
    if(arg_AFTER)
        set(shared ${out}/${arg_AFTER}.tokens)
    endif()

    set(files)
    set(headers)
    foreach(name ${arg_UNPARSED_ARGUMENTS})
        list(APPEND files ${out}/${name}.c)
        list(APPEND headers ${out}/${name}.h)
    endforeach()
    add_custom_command(
        OUTPUT ${files} ${headers} ${out}/${grammar}.tokens
        COMMAND ${CMAKE_COMMAND} -E make_directory ${out}
        ${copying}
        COMMAND ${CMAKE_SOURCE_DIR}/cmake/generate.sh ${source} ${out}
        DEPENDS ${source} ${vocabulary} ${shared} ${CMAKE_SOURCE_DIR}/cmake/generate.sh
        COMMENT "Generating ${grammar}"
        VERBATIM)
    set_source_files_properties(${files} PROPERTIES
        LANGUAGE CXX
        COMPILE_OPTIONS "-Wno-all;-Wno-extra;-w")
    set(ZERUD_GENERATED ${ZERUD_GENERATED} ${files} PARENT_SCOPE)
endfunction()
