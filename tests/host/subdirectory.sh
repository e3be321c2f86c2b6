#!/bin/sh
# subdirectory.sh BUILD: configures a host that adds the library with add_subdirectory, in a folder below BUILD.
# It compiles the host and runs the build's own tools, but not the compiler on the library, which would take minutes.
set -eu
source=$(dirname "$(realpath "$0")")
tree=$1/subdirectory
rm -rf "$tree"
cmake -G Ninja -S "$source/parent" -B "$tree"
ninja -C "$tree" -n
ninja -C "$tree" CMakeFiles/host.dir/host.cpp.o zerud/generated/grammars/sqlite/SQLiteWalker.c
[ ! -e "$tree/compile_commands.json" ]
