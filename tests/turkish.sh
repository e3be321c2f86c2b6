#!/bin/sh
# turkish.sh TESTS: runs the text cases and the tests of words and names in a locale where i is not the small I.
# Skipped (77) where the system has no sources to build that locale from.
set -eu
locales=$(mktemp -d)
trap 'rm -rf "$locales"' EXIT
localedef -i tr_TR -f ISO-8859-9 "$locales/tr_TR" 2>/dev/null || true
export LOCPATH="$locales" LC_ALL=tr_TR
[ "$(locale charmap 2>/dev/null)" = ISO-8859-9 ] || exit 77
"$1" --gtest_brief=1 --gtest_filter='cases_*:Words.*:Identifier.*'
