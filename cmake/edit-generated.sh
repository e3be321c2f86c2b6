#!/bin/sh
# Edits the code that ANTLR has generated in the current folder. It then works on our own text, words and tree nodes
# (frame/runtime/) directly, where ANTLR's C target makes several calls through pointers.
set -eu

# edit <files> <sed command>: fails if the command changes nothing, because another version of ANTLR may write that code
# in another way. Does nothing without files, because no single grammar makes a lexer, a parser and a tree walker.
edit() {
    [ -n "$1" ] || return 0
    # shellcheck disable=SC2086
    cat $1 >unedited && sed -i "$2" $1 && cat $1 >edited
    if cmp -s unedited edited; then
        # shellcheck disable=SC2086
        echo "cmake/edit-generated.sh: nothing matches $2 in" $1 >&2
        exit 1
    fi
}

lexers=$(find . -name '*Lexer.[ch]' -o -name '*Cutter.[ch]')
walkers=$(find . -name '*Walker*.[ch]')
parsers=$(find . -name '*Parser.[ch]' -o -name '*_*.[ch]' ! -name '*Walker*') # X_Query is the imported grammar Query

# The look-ahead. INPUT is a stream of characters, words or nodes, and each has its own `typeAhead` (TextStream.h,
# WordStream.h, NodeStream.h).
for files in "$lexers" "$parsers" "$walkers"; do
    edit "$files" 's/^\(#define[[:space:]]*LA(n)\).*/\1 typeAhead(INPUT, n)/'
done
for files in "$parsers" "$walkers"; do
    edit "$files" 's/^\(#define[[:space:]]*LT(n)\).*/\1 symbolAhead(INPUT, n)/'
done

edit "$lexers" 's/antlr3LexerNewStream/newLexer/'
edit "$lexers" 's/LEXER->matchc(LEXER, c)/matchRange(LEXER, c, c)/'
edit "$lexers" 's/LEXER->matchRange(LEXER/matchRange(LEXER/'
edit "$lexers" 's/INPUT->istream->consume(INPUT->istream)/skipCharacter(INPUT)/'

# The labels of tokens are words, and a TreeBuilder replaces ANTLR's tree adaptor.
edit "$parsers" 's/pANTLR3_COMMON_TOKEN\>/Word */'
edit "$parsers" 's/pANTLR3_BASE_TREE_ADAPTOR\>/TreeBuilder */'
edit "$parsers" 's/ANTLR3_TREE_ADAPTORNew(.*)/makeInArena<TreeBuilder>()/'
edit "$parsers" 's/\(ADAPTOR->[A-Za-z]*(\)ADAPTOR\(, \)*/\1/'
edit "$parsers" 's/antlr3VectorFactoryNew(0)/NULL/'

# Nothing reads the first and last token of a rule. We use spans instead.
edit "$parsers" '/ADAPTOR->setTokenBoundaries/d'

# The token types of parsers and walkers are constants in the vocabulary's header, not macros.
edit "$(find . -name '*.h' ! -name '*Cutter.h')" '/^#define [A-Za-z_0-9]* *[0-9]\+$/d'

for files in "$parsers" "$walkers"; do
    # No rule uses follow sets to recover, and pushing them at each call would take a tenth of the parse time.
    edit "$files" '/^[[:space:]]*FOLLOWPUSH(.*);$/d'
    edit "$files" '/^[[:space:]]*FOLLOWPOP();$/d'
    # ANTLR puts a stray backslash into the functions that forward to imported rules.
    edit "$files" 's/^    \\{$/    {/'
done
