# Numbers the token types of a dialect: awk -v grammar=MySQL -v space=mysql -v out=FOLDER -f this COMMON DIALECT
# Without `space` and DIALECT it writes only the common header.
#
# A vocabulary lists token types by their names, keywords as KEY_WORD; # begins a comment. The output is
#   XVocabulary.tokens   the numbers, for ANTLR
#   XVocabulary.h        the same for C++, and for a dialect the table of its keywords

function fail(message) {
    print FILENAME ": " message > "/dev/stderr"
    failed = 1
    exit 1
}

BEGIN { count = 4 }  # ANTLR reserves the numbers below 4

{
    sub(/#.*/, "")
    for (i = 1; i <= NF; ++i) {
        if ($i in known)
            fail($i " is listed twice")
        known[$i]
        isOwn[count] = FILENAME == ARGV[ARGC - 1]
        names[count++] = $i
    }
}

END {
    if (failed)
        exit 1
    header = out "/" grammar "Vocabulary.h"
    print "// Written by the build, from " grammar ".vocabulary.\n#pragma once\n" > header
    if (space == "")
        print "#include \"grammars/support/Keywords.h\"\n" > header
    else
        print "#include \"grammars/common/CommonVocabulary.h\"\n\nnamespace " space " {\n" > header
    for (type = 4; type < count; ++type) {
        print names[type] "=" type > (out "/" grammar "Vocabulary.tokens")
        if (isOwn[type])
            print "constexpr TokenType " names[type] " = " type ";" > header
    }
    print "\nstatic_assert(TokenSet{" count - 1 "}.has(" count - 1 "), \"a TokenSet needs more room\");" > header
    if (space == "")
        exit
    print "\ninline constexpr Keywords Vocabulary = {" > header
    for (type = 4; type < count; ++type) {
        if (names[type] ~ /^KEY_/)
            print "    {\"" substr(names[type], 5) "\", " names[type] "}," > header
    }
    print "};\n\n} // namespace " space > header
}
