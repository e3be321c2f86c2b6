#include "frame/text/Ascii.h"
#include "tests/Tokens.h"
#include "tests/properties/EachDialect.h"

static bool containsName(const std::vector<PossibleIdent *> &idents, std::string_view name) {
    for (const PossibleIdent *ident : idents) {
        if (ident->name != nullptr && equalsIgnoreCase(ident->name, name))
            return true;
    }
    return false;
}

/** Calls `check` with every prefix of each statement that ends with a whole token, followed by a separator. */
template <class Check>
static void forEachPrefix(const Dialect &dialect, const std::vector<Case> &statements, Check check) {
    for (const Case &statement : statements) {
        std::unique_ptr<ZerudParser> parser = statement.newParser();
        SCOPED_TRACE(statement.title);
        size_t end = 0;
        for (size_t token = 0; (token = skipWhitespace(statement, end)) < statement.text.size();) {
            end = endOfToken(statement, token);
            for (const std::string &separator : dialect.separators)
                check(*parser, statement.text.substr(0, end) + separator);
        }
    }
}

/** An unfinished statement does not affect the next statement, wherever the typing has stopped. */
TEST_P(Properties, UnfinishedStatementDoesNotAffectTheNext) {
    forEachPrefix(*GetParam(), collectedStatements(), [](ZerudParser &parser, const std::string &typed) {
        std::string text = typed + "SELECT x. FROM zz x";
        parser.parse(text.data(), text.size());
        EXPECT_TRUE(containsName(parser.findPossibleIdents(typed.size() + 9), "zz")) << text;
    });
}

/** Parsing and querying succeed when the text ends after any character of a statement. */
TEST_P(Properties, TextMayEndAfterAnyCharacter) {
    for (const Case &statement : collectedStatements()) {
        std::unique_ptr<ZerudParser> parser = statement.newParser();
        for (size_t length = 0; length <= statement.text.size(); ++length) {
            // A buffer of the exact size lets the sanitizers see a read past the end.
            const std::vector<char> typed(statement.text.begin(), statement.text.begin() + length);
            ASSERT_NO_THROW(parser->parse(typed.data(), length)) << statement.text.substr(0, length);
            parser->findPossibleIdents(length);
            parser->getOutline(length);
        }
    }
}

/**
 * An unfinished statement does not affect the program around it. The option `topLevel` marks statements that cannot
 * appear in a program.
 */
TEST_P(Properties, UnfinishedStatementDoesNotAffectItsProgram) {
    const Dialect &dialect = *GetParam();
    std::vector<Case> statements;
    for (const Case &statement : collectedStatements()) {
        if (!statement.options.count("topLevel"))
            statements.push_back(statement);
    }
    forEachPrefix(dialect, statements, [&](ZerudParser &parser, const std::string &typed) {
        const size_t caret = dialect.programStart.size() + typed.size() + 9;
        std::string text = dialect.programStart + typed + "SELECT x. FROM zz x; " + dialect.programEnd;
        text += "SELECT y. FROM yy y";
        parser.parse(text.data(), text.size());
        EXPECT_TRUE(containsName(parser.findPossibleIdents(caret), "zz")) << text;
        EXPECT_TRUE(dialect.variable.empty() || containsName(parser.getPossibleVars(caret), dialect.variable)) << text;
        EXPECT_TRUE(containsName(parser.findPossibleIdents(text.size() - 10), "yy")) << text;
    });
}
