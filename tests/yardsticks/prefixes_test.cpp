#include <cstring>
#include <memory>

#include <gtest/gtest.h>

#include "frame/ZerudParser.h"
#include "tests/yardsticks/Statements.h"

static bool offers(ZerudParser &parser, const std::string &text, size_t caret, const char *name) {
    parser.parse(text.data(), text.size());
    for (const PossibleIdent *ident : parser.findPossibleIdents(static_cast<uint32_t>(caret))) {
        if (ident->name != nullptr && std::strcmp(ident->name, name) == 0)
            return true;
    }
    return false;
}

static bool declares(ZerudParser &parser, size_t caret, const char *name) {
    for (const PossibleIdent *ident : parser.getPossibleVars(static_cast<uint32_t>(caret))) {
        if (std::strcmp(ident->name, name) == 0)
            return true;
    }
    return false;
}

/** Calls `check` with each beginning of the collected statements, up to the end of one of its tokens. */
template <class Check>
static void forEachBeginning(Check check) {
    for (const Case &statement : collectedStatements()) {
        std::unique_ptr<ZerudParser> parser = statement.newParser();
        SCOPED_TRACE(statement.title);
        size_t end = 0;
        for (size_t token = 0; (token = skipBlanks(statement.text, end)) < statement.text.size();) {
            end = endOfToken(statement.text, token);
            check(*parser, statement.text.substr(0, end));
        }
    }
}

/** A statement that somebody is still typing costs the one behind it nothing, wherever the typing has stopped. */
TEST(Yardsticks, TypedPrefixes) {
    forEachBeginning([](ZerudParser &parser, const std::string &typed) {
        std::string text = typed + "; SELECT x. FROM zz x";
        EXPECT_TRUE(offers(parser, text, typed.size() + 11, "zz")) << text;
    });
}

/** Nor does it cost the program around it. */
TEST(Yardsticks, TypedPrefixesInsideOfAProgram) {
    forEachBeginning([](ZerudParser &parser, const std::string &typed) {
        std::string begun = "CREATE PROCEDURE p() BEGIN DECLARE v INT; " + typed;
        std::string text = begun + "; SELECT x. FROM zz x; END; SELECT y. FROM yy y";
        EXPECT_TRUE(offers(parser, text, begun.size() + 11, "zz")) << text;
        EXPECT_TRUE(declares(parser, begun.size() + 11, "v")) << text;
        EXPECT_TRUE(offers(parser, text, text.size() - 10, "yy")) << text;
    });
}
