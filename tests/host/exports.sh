#!/bin/sh
# exports.sh LIBRARY: fails when the library shows a name that is none of its interface.
shown=$(nm -DC --defined-only "$1" | cut -d' ' -f3-)
others=$(echo "$shown" | grep -Ev \
    -e '^(vtable for |typeinfo for |typeinfo name for )?Zerud(Parser|Splitter)(::.*)?$' \
    -e '^(NewParser|getVectorSize|getVectorItem|iDequote)$' \
    -e '^(NewSplitter|FreeSplitter|splitStatements|statementsCount|statementStart|statementEnd)$')
[ -n "$shown" ] && [ -z "$others" ] && exit 0
echo "Not part of the interface:"
echo "$others"
exit 1
