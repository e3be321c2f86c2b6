#include <gtest/gtest.h>

#include "frame/dialects/ZerudParserPostgreSQL.h"
#include "frame/model/ParameterCreateStmt.h"
#include "frame/runtime/Sanitizer.h"
#include "tests/Cost.h"

/** Replaces each @ in the text with a function header. */
static std::string withHeaders(std::string_view text) {
    std::string whole;
    for (char c : text)
        whole += c == '@' ? "CREATE FUNCTION f(p int) AS" : std::string(1, c);
    return whole;
}

class QuotedBody : public testing::Test {
protected:
    QuotedBody() { parser.setVersion(150000); }

    /** Returns the token list that the queries read, which is not visible to hosts. */
    const TokenList *words() const {
        struct Accessor : QuotedBodyParser {
            using QuotedBodyParser::getTokenStream;
        };
        return (parser.*&Accessor::getTokenStream)();
    }

    /** Removes the caret from `marked`, parses the text, and returns the completions at the caret. */
    std::string namesAt(std::string marked) {
        size_t caret = marked.find('|');
        text = marked.erase(caret, 1);
        EXPECT_TRUE(parser.parse(text.data(), text.size()));
        std::string names;
        for (const PossibleIdent *found : parser.findPossibleIdents(static_cast<uint32_t>(caret)))
            names += (names.empty() ? "" : " ") + std::string(found->name != nullptr ? found->name : "?");
        return names;
    }

    const ParameterCreateStmt *function(size_t index) { return as<ParameterCreateStmt>(parser.getStmts().at(index)); }

    std::string text;
    ZerudParserPostgreSQL parser;
};

TEST_F(QuotedBody, IsCompletedLikeAnyOtherText) {
    const std::pair<const char *, const char *> cases[] = {
        {"@ $$ SELECT o.| FROM orders o $$", "orders"},
        {"@ $body$ SELECT o.| FROM orders o $body$", "orders"},
        {"@ 'SELECT o.| FROM orders o'", "orders"},
        {"@ 'SELECT 1 FROM orders o WHERE o.|'", "orders"},
        {"@ $$ SELECT 1 FROM orders o WHERE o.|", "orders"},
        {"@ $$ SELECT x.| FROM first x $$; @ $$ SELECT 1 FROM second x $$", "first"},
        {"@ $$ SELECT 1 FROM first x $$; @ $$ SELECT x.| FROM second x $$", "second"},
        {"@ $$ BEGIN IF (SELECT x.| FROM t x) THEN SELECT 1; END IF; END $$; @ $$ SELECT 1 $$", "t"},
        {"@ $$ SELECT * FROM t, orders|$$", "orders orders"},
        {"@ '@ ''@ ''''SELECT o.| FROM orders o'''''''", "orders"},
        {"@ E'@ E\\'@ \\\\\\'SELECT o.| FROM orders o\\\\\\'\\''", "orders"},
        {"@ '@ $$ @ ''SELECT o.| FROM orders o''$$'", "orders"},
    };
    for (auto [marked, names] : cases)
        EXPECT_EQ(namesAt(withHeaders(marked)), names) << marked;
}

TEST_F(QuotedBody, BelongsToItsFunction) {
    text = withHeaders("@ $$ DECLARE v int; BEGIN SELECT 1; END $$");
    ASSERT_TRUE(parser.parse(text.data(), text.size()));
    const auto caret = static_cast<uint32_t>(text.find("1;"));
    EXPECT_EQ(parser.findPossibleIdents("", caret).size(), 2u);
    EXPECT_EQ(parser.getPossibleVars(caret).size(), 2u);
}

TEST_F(QuotedBody, ReplacesItsStringInTheTokenList) {
    text = withHeaders("@ $a$ SELECT 1 $a$; @ ''; @ '@ ''x''");
    ASSERT_TRUE(parser.parse(text.data(), text.size()));
    std::string found;
    for (size_t i = 0; i < words()->size(); ++i)
        found += words()->isHidden(i) ? "" : std::string(words()->at(i)) + "|";
    const std::string header = "CREATE|FUNCTION|f|(|p|int|)|AS|";
    EXPECT_EQ(found, header + "$a$|SELECT|1|$|;|" + header + "'|'|;|" + header + "'|" + header + "''|x|'|");
}

TEST_F(QuotedBody, EndsUnclosedBlocksBeforeItsClosingQuote) {
    text = withHeaders("@ $$ BEGIN BEGIN SELECT 1; $$; @ $$ BEGIN SELECT 2;");
    ASSERT_TRUE(parser.parse(text.data(), text.size()));
    const CodeScope *outer = function(0)->statements.at(0);
    EXPECT_EQ(outer->end, text.data() + text.find(" $$;"));
    EXPECT_EQ(outer->children.at(0)->end, outer->end);
    EXPECT_EQ(function(1)->statements.at(0)->end, CodeScope::OpenEnd);
}

TEST_F(QuotedBody, CanBeParsedDirectlyByTheHost) {
    EXPECT_TRUE(parser.getQuotedStringStmts().empty());
    const std::pair<std::string_view, size_t> cases[] = {
        {"'SELECT 1; SELECT 2'", 2}, {" SELECT 1", 1}, {"'", 0}, {"$$", 0}, {"", 0}, {"'SELECT 1'", 1},
    };
    for (auto [literal, statements] : cases) {
        EXPECT_EQ(parser.quotedStringParse(literal.data(), literal.size()), statements > 0) << literal;
        EXPECT_EQ(parser.getQuotedStringStmts().size(), statements) << literal;
    }
    EXPECT_EQ(words(), nullptr);
    parser.parse("SELECT 1");
    EXPECT_TRUE(parser.getQuotedStringStmts().empty());
}

TEST_F(QuotedBody, IsNotParsedBeyondTheNestingLimit) {
    for (int level = 0; level < 1000; ++level)
        text += withHeaders("@ $l" + std::to_string(level) + "$ ");
    ASSERT_TRUE(parser.parse(text.data(), text.size()));
    unsigned levels = 0;
    for (const CodeScope *scope = function(0); !scope->children.empty(); scope = scope->children[0])
        ++levels;
    EXPECT_EQ(levels, Quotes::MaxLevels);
}

TEST_F(QuotedBody, ThousandsTakeLinearTimeAndMemory) {
    auto parse = [&] { parser.parse(text.data(), text.size()); };
    auto write = [&](int bodies) {
        for (text.clear(); bodies > 0; --bodies)
            text += withHeaders("@ $$ BEGIN IF a THEN SELECT b FROM t x WHERE x.c = 1; END IF; END $$;");
    };
    write(50);
    double limit = 6 * 40 * processorTime(parse);
    write(2000);
    double before = memoryStatus("VmRSS");
    parse();
    if (!IsSanitized) {
        EXPECT_LT(memoryStatus("VmRSS") - before, 200.0 * text.size()); // Unquoted queries need more than this.
    }
    EXPECT_LT(processorTime(parse, limit), limit);
    EXPECT_EQ(function(1999)->statements.size(), 1u);
}

TEST(Quotes, FindTheClosingQuoteAtEveryLevel) {
    const Quotes outside;
    const Quotes plain = outside.inside(Quoting::Plain);
    const Quotes escaping = outside.inside(Quoting::Escaping);
    const struct {
        Quotes quotes;
        Quoting quoting;
        std::string marked; ///< the closing quote is marked with brackets
    } cases[] = {
        {outside, Quoting::Plain, R"('C:\['] a')"},
        {outside, Quoting::Plain, R"('a = ''x'')"},
        {outside, Quoting::Plain, R"('['])"},
        {outside, Quoting::Escaping, R"(E'it\'s ''a'' \\['] b')"},
        {outside, Quoting::Escaping, R"('a\)"},
        {outside, Quoting::BackslashPairs, R"(\'it's[\'] \')"},
        {outside.inside(Quoting::Dollar), Quoting::Plain, R"('a['] ')"},
        {plain, Quoting::Plain, R"(''it''''s[''] '')"},
        {plain, Quoting::Plain, R"(''[''] a)"},
        {plain, Quoting::Escaping, R"(E''it\''s[''])"},
        {plain.inside(Quoting::Plain), Quoting::Plain, R"(''''a''''''''b[''''])"},
        {escaping, Quoting::Escaping, R"(\'it\\\'s[\'] \')"},
        {escaping, Quoting::Escaping, R"(''a\'''b[\'])"},
        {escaping, Quoting::Escaping, R"(\'C:\\\\[''])"},
    };
    for (const auto &[quotes, quoting, marked] : cases) {
        std::string text = marked;
        text.erase(std::remove_if(text.begin(), text.end(), [](char c) { return c == '[' || c == ']'; }), text.end());
        std::string_view closer = quotes.findCloser(quotes.afterOpener(text), quoting);
        if (!closer.empty()) {
            size_t start = closer.data() - text.data();
            text.insert(start + closer.size(), "]").insert(start, "[");
        }
        EXPECT_EQ(text, marked);
    }
}
