#!/bin/sh
# turkish.sh TESTS: runs the text cases and the tests of reserved words and identifiers in a Turkish locale, where the
# lower case of I is not i.
# Exits with 77 (skipped) if the system lacks the sources to build that locale.
set -eu
locales=$(mktemp -d)
trap 'rm -rf "$locales"' EXIT
localedef -i tr_TR -f ISO-8859-9 "$locales/tr_TR" 2>/dev/null || true
export LOCPATH="$locales" LC_ALL=tr_TR
[ "$(locale charmap 2>/dev/null)" = ISO-8859-9 ] || exit 77
"$1" --gtest_brief=1 --gtest_filter='cases_*:Words.*:Identifier.*'
