#!/bin/sh
# exports.sh LIBRARY: fails if the library exports a symbol that is not part of its interface.
exported=$(nm -DC --defined-only "$1" | cut -d' ' -f3-)
others=$(echo "$exported" | grep -Ev \
    -e '^(vtable for |typeinfo for |typeinfo name for )?Zerud(Parser|Splitter)(::.*)?$' \
    -e '^(NewParser|getVectorSize|getVectorItem|iDequote)$' \
    -e '^(NewSplitter|FreeSplitter|splitStatements|statementsCount|statementStart|statementEnd)$')
[ -n "$exported" ] && [ -z "$others" ] && exit 0
echo "Not part of the interface:"
echo "$others"
exit 1
