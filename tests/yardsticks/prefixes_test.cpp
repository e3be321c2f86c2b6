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

/** A statement that somebody is still typing costs the one behind it nothing, wherever the typing has stopped. */
TEST(Yardsticks, TypedPrefixes) {
    const std::string next = "; SELECT x. FROM zz x";
    for (const Case &statement : collectedStatements()) {
        std::unique_ptr<ZerudParser> parser(ZerudParser::NewParser(statement.dialect));
        parser->setVersion(statement.number("version", 80000));
        size_t end = 0;
        for (size_t token = 0; (token = skipBlanks(statement.text, end)) < statement.text.size();) {
            end = endOfToken(statement.text, token);
            std::string text = statement.text.substr(0, end) + next;
            EXPECT_TRUE(offers(*parser, text, text.find("x.", end) + 2, "zz")) << statement.title << ":\n" << text;
        }
    }
}
