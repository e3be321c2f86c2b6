#!/bin/sh
# installed.sh BUILD: installs what BUILD made into a folder of its own, and builds and runs the hosts against that.
set -eu
source=$(dirname "$(realpath "$0")")
tree=$1/installed
rm -rf "$tree"
cmake --install "$1" --prefix "$tree"

CFLAGS=${CXXFLAGS:-} cmake -G Ninja -S "$source" -B "$tree/host" -DCMAKE_PREFIX_PATH="$tree"
cmake --build "$tree/host"
"$tree/host/host"
"$tree/host/plain"

if command -v pkg-config >/dev/null; then
    folder=$(dirname "$(find "$tree" -name zerud.pc)")
    export PKG_CONFIG_PATH="$folder" LD_LIBRARY_PATH="$folder/.."
    # shellcheck disable=SC2046,SC2086
    ${CXX:-c++} ${CXXFLAGS:-} -std=c++17 "$source/main.cpp" -o "$tree/host/second" $(pkg-config --cflags --libs zerud)
    "$tree/host/second"
fi
