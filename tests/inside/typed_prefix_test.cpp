/*
 * Cuts each MySQL statement of the collection behind each of its words and signs, puts a fixed
 * statement behind the cut and checks that its tree comes out whole. endsOfWords finds the cuts,
 * the tree question draws the tree as text, and holdsNext compares the end of it.
 */
#include <filesystem>

#include <gtest/gtest.h>

#include "tests/Question.h"

/** The places behind the words of a text, but none inside of a string, a quoted name or a comment. */
static std::vector<size_t> endsOfWords(const std::string &text) {
    // For a = 'b' the places are 1, 3 and 7: behind the name, the sign and the closing quote.
    std::vector<size_t> ends;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        // A backslash also skips the character behind it, so an escaped quote does not end the
        // string.
        if (c == '\'' || c == '"' || c == '`')
            for (++i; i < text.size() && text[i] != c; ++i)
                i += text[i] == '\\';
        else if (text.compare(i, 2, "/*") == 0)
            i = text.find("*/", i) + 1;
        else if (text.compare(i, 3, "-- ") == 0 || c == '#')
            i = text.find('\n', i);
        else if (isalnum(c) || c == '_')
            while (i + 1 < text.size() && (isalnum(text[i + 1]) || text[i + 1] == '_'))
                ++i;
        // A string or a line comment that is still open at the end has moved i past the text.
        if (i >= text.size())
            break;
        if (!isspace(text[i]))
            ends.push_back(i + 1);
    }
    return ends;
}

static const char *const Next = "SELECT x. FROM zz x";

// Blanks at the start of a line are dropped first, because the depth of the tree before the cut
// decides the indentation.
static bool holdsNext(const std::string &tree) {
    std::string lines;
    for (char c : tree) {
        if (c != ' ' || (!lines.empty() && lines.back() != '\n'))
            lines += c;
    }
    const std::string whole = "SELECT_STATEMENT [SELECT x. FROM zz x]\nKEY_SELECT SELECT\nEXPRESSION [x.]\n"
                              "KEY_FROM [FROM zz x]\nTABLE [zz x]\nIDENT zz\nALIAS [x]\nIDENT x\n";
    return lines.size() >= whole.size() && lines.compare(lines.size() - whole.size(), whole.size(), whole) == 0;
}

/** A statement that is still being typed never costs the next one. */
TEST(TypedPrefix, LeavesTheNextStatementWhole) {
    auto tree = Question::all().at("tree");
    for (const auto &file : std::filesystem::directory_iterator(TESTS "/statements/mysql")) {
        for (Case &statement : readCases(file.path())) {
            std::string text = statement.text;
            for (size_t end : endsOfWords(text)) {
                statement.text = text.substr(0, end) + "; " + Next;
                EXPECT_PRED1(holdsNext, tree(statement)) << statement.text;
            }
        }
    }
}
