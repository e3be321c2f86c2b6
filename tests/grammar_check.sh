#!/bin/sh
# grammar_check.sh GENERATED: puts one mistake at a time into a copy of the MySQL grammar; the build must name each.
set -eu
project=$(dirname "$(dirname "$(realpath "$0")")")
scratch=$(mktemp -d)
trap 'rm -rf "$scratch"' EXIT
cp "$1/grammars/mysql/MySQLVocabulary.tokens" "$scratch"

# refused <grammar to generate> <new body of the rule do_statement> <expected message> [sed command for the grammar]
refused() {
    cp "$project/grammars/mysql/MySQLWalker.g" "$scratch"
    sed "/^do_statement/{n;s/.*/    : $2/};${4:-}" "$project/grammars/mysql/MySQL.g" >"$scratch/MySQL.g"
    if message=$("$project/cmake/generate.sh" "$scratch/$1.g" "$scratch" 2>&1) || ! echo "$message" | grep -q "$3"; then
        echo "'$2' was not refused with '$3': $message"
        exit 1
    fi
}

refused MySQLWalker 'KEY_DO^ expr_list' 'no walker rule matches the node KEY_DO;'
refused MySQLWalker '( KEY_CALL! | KEY_DO ) expr_list' 'no walker rule matches the node KEY_DO;'
refused MySQLWalker 'KEY_DO! expr_list { ROOT(KEY_CALL); }' 'no walker rule matches the node KEY_CALL;'
refused MySQLWalker 'word=KEY_DO { retype($word, KEY_CALL); }' 'no walker rule matches the node KEY_CALL;'
refused MySQL '( KEY_DO )=> KEY_DO! expr_list' 'rules cannot go back'
refused MySQL 'KEY_DO! expr_list' 'rules cannot go back' 's/k=1;//'
refused MySQL 'KEY_DO! expr_list' 'copy @apifuncs and @rulecatch' '/^@parser::rulecatch/d'
refused MySQL 'KEY_DOO! expr_list' 'no vocabulary lists KEY_DOO'
refused MySQL 'KEY_DO! ;\nselect_itme : IDENT' 'nothing calls the rule select_itme'

# The build edits what ANTLR generates. An update of ANTLR may write such a line in another way.
cat >"$scratch/antlr3" <<EOF
#!/bin/sh
$(command -v antlr3) "\$@" && sed -i 's/istream->consume/istream->next/' "\$2"/*.c
EOF
chmod +x "$scratch/antlr3"
if message=$(PATH=$scratch:$PATH "$project/cmake/generate.sh" "$project/SQLSplitter/Redis/RedisCutter.g" "$scratch" 2>&1) ||
    ! echo "$message" | grep -q 'nothing matches s/INPUT->istream->consume.* in .*RedisCutter.c'; then
    echo "An edit that changes nothing was accepted: $message"
    exit 1
fi
