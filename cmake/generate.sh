#!/bin/sh
# Runs the recognizer generator on one grammar: generate.sh GRAMMAR OUT [option ...]
# The option -report lists each decision, and how many words it looks ahead.
# Over a thousand warnings of number 24 come from the generator's own templates and say nothing about the grammar.
# Any other warning is real, and fails the build like an error.
set -u
grammar=$1 out=$2
shift 2
mkdir -p "$out"
log=$out/$(basename "$grammar").log
cd "$(dirname "$grammar")" || exit 1
antlr3 -fo "$out" -lib . "$@" "$(basename "$grammar")" 2>"$log"
status=$?
if grep -v '^warning(24)' "$log" >&2; then status=1; fi
exit $status
