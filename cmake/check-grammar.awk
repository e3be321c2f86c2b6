# Finds slips that the generator does not name: awk -f this X.tokens IMPORTED.g ... ROOT.g
# A token type that no vocabulary lists kills it without a word, and a rule that was meant to replace a common one, but
# is misspelt, is simply never called.

FILENAME ~ /\.tokens$/ { sub(/=.*/, ""); listed[$0]; next }

{ text[FILENAME] = text[FILENAME] $0 "\n" }

# The grammar without its comments, literals, actions and arguments.
function bare(source) {
    gsub(/'([^'\\\n]|\\.|\\u....)'/, " ", source)
    gsub(/'[^' \n]+'|"[^"\n]*"|\/\/[^\n]*/, " ", source)
    gsub(/\/\*([^*]|\*+[^*\/])*\*+\//, " ", source)
    while (gsub(/[{][^{}]*[}]|\[[^][]*\]/, " ", source)) {}
    sub(/grammar [A-Za-z]+;/, "", source)
    sub(/import [^;]*;/, "", source)
    return source
}

END {
    listed["EOF"]
    root = ARGV[ARGC - 1]
    for (file in text) {
        if (text[file] ~ /greedy *=/) {
            print file ": write {GREEDY}?=> in place of the option greedy" > "/dev/stderr"
            failed = 1
        }
        count = split(bare(text[file]), words, /[^A-Za-z0-9_]+/)
        for (i = 1; i <= count; ++i) {
            ++uses[words[i]]
            if (words[i] ~ /^[A-Z][A-Z_0-9]*$/ && !(words[i] in listed)) {
                print file ": no vocabulary lists " words[i] > "/dev/stderr"
                failed = 1
            }
        }
    }
    count = split(bare(text[root]), lines, "\n")
    for (i = 1; i <= count; ++i) {
        if (match(lines[i], /^[a-z_0-9]+/) && uses[rule = substr(lines[i], 1, RLENGTH)] == 1 \
            && rule !~ /^(statements|options|tree|lexer|import|fragment)$/) {
            print root ": nothing calls the rule " rule > "/dev/stderr"
            failed = 1
        }
    }
    exit failed
}
