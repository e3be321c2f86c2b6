# Finds mistakes in a grammar that ANTLR does not report:
#  - a token type that no vocabulary lists, which crashes ANTLR without naming it;
#  - a rule that nothing calls, which is usually a misspelt override;
#  - a node that the parser creates and the walker does not match, which would be skipped with all below it;
#  - a rule that goes back in its input, or recovers in ANTLR's own way. Neither works on our words and nodes.
#
# awk -f this X.tokens [isParser=1 <the parser's grammars, when ROOT is a walker> isParser=0] IMPORTED.g ... ROOT.g

FILENAME ~ /\.tokens$/ { sub(/=.*/, ""); listed[$0]; next }

isParser { parserText[FILENAME] = parserText[FILENAME] $0 "\n"; next }

{ text[FILENAME] = text[FILENAME] $0 "\n" }

function fail(message) {
    print message > "/dev/stderr"
    failed = 1
}

function withoutComments(source) {
    gsub(/'([^'\\\n]|\\.|\\u....)'/, " ", source)
    gsub(/'[^' \n]+'|"[^"\n]*"|\/\/[^\n]*/, " ", source)
    gsub(/\/\*([^*]|\*+[^*\/])*\*+\//, " ", source)
    return source
}

# The grammar without its comments, literals, actions and arguments.
function bare(source) {
    source = withoutComments(source)
    while (gsub(/[{][^{}]*[}]|\[[^][]*\]/, " ", source)) {}
    sub(/grammar [A-Za-z]+;/, "", source)
    sub(/import [^;]*;/, "", source)
    return source
}

function checkOptions(file, source) {
    if (source !~ /[ {]k=1;/ || source ~ /[ {]k=[^1]|backtrack *=|[^?]=>/)
        fail(file ": rules cannot go back; write k=1, and a predicate in place of =>")
    if (source !~ /apifuncs [{] (ignoreMissingTokens|walkSilently)\(/ || source !~ /rulecatch [{] CLEAR_ERROR\(/)
        fail(file ": copy @apifuncs and @rulecatch from a similar grammar; imported grammars do not share them")
}

# Adds the types of all nodes that a parser grammar can put into a tree to `nodes`.
function collectNodes(source, nodes,    rest, call, label, inner, words, count, i) {
    source = withoutComments(source)
    if (match(source, /\n[A-Z_]+ *:/)) # the lexer rules come last
        source = substr(source, 1, RSTART)

    # ROOT(TYPE) and its variants create a node. retype($label, TYPE) does too, and replaces the labelled token.
    for (rest = source; match(rest, /(ROOT[A-Z_]*|retype)\([^;]*\);/);) {
        call = substr(rest, RSTART, RLENGTH)
        rest = substr(rest, RSTART + RLENGTH)
        if (match(call, /[A-Z][A-Z_0-9]*\);$/))
            nodes[substr(call, RSTART, RLENGTH - 2)]
        if (match(call, /^retype\(\$[A-Za-z_]+/)) {
            label = substr(call, 9, RLENGTH - 8)
            sub(label "(=[A-Z_]+|=\\([^()]*\\))?\\^? *[{] *retype", "{", source)
        }
    }

    # Every other token that a rule matches is a node, unless `!` follows it or a group around it.
    source = bare(source)
    while (match(source, /\([^()]*\)!?/)) {
        inner = substr(source, RSTART + RLENGTH - 1, 1) == "!" ? "" : substr(source, RSTART + 1, RLENGTH - 2)
        source = substr(source, 1, RSTART - 1) " " inner " " substr(source, RSTART + RLENGTH)
    }
    count = split(source, words, /[^A-Za-z0-9_!]+/)
    for (i = 1; i <= count; ++i) {
        if (words[i] ~ /^[A-Z][A-Z_0-9]*$/)
            nodes[words[i]]
    }
}

END {
    listed["EOF"]
    root = ARGV[ARGC - 1]
    for (file in text) {
        if (text[file] ~ /greedy *=/)
            fail(file ": write {GREEDY}?=> in place of the option greedy")
        checkOptions(file, withoutComments(text[file]))
        count = split(bare(text[file]), words, /[^A-Za-z0-9_]+/)
        for (i = 1; i <= count; ++i) {
            ++uses[words[i]]
            if (words[i] ~ /^[A-Z][A-Z_0-9]*$/ && !(words[i] in listed))
                fail(file ": no vocabulary lists " words[i])
        }
    }
    count = split(bare(text[root]), lines, "\n")
    for (i = 1; i <= count; ++i) {
        if (match(lines[i], /^[a-z_0-9]+/) && uses[rule = substr(lines[i], 1, RLENGTH)] == 1 \
            && rule !~ /^(statements|options|tree|lexer|import|fragment)$/)
            fail(root ": nothing calls the rule " rule)
    }
    for (file in parserText) {
        split("", nodes)
        collectNodes(parserText[file], nodes)
        for (node in nodes) {
            if (!(node in uses))
                fail(file ": no walker rule matches the node " node "; add one to " root ", or drop the token with !")
        }
    }
    exit failed
}
