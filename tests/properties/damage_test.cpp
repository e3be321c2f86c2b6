#include <cstdlib>
#include <cstring>
#include <fstream>
#include <memory>
#include <random>

#include <gtest/gtest.h>

#include "frame/ZerudParser.h"
#include "tests/properties/EachDialect.h"

/** Damages texts with random deletions and insertions. A given seed produces the same damage on every platform. */
class Mutator {
public:
    Mutator(const std::vector<Case> &statements, uint32_t seed) : statements(statements), random(seed) {}

    size_t below(size_t limit) { return limit == 0 ? 0 : random() % limit; }

    const Case &anyStatement() { return statements[below(statements.size())]; }

    std::string damaged(std::string text) {
        for (size_t edits = 1 + below(4); edits > 0; --edits)
            mutate(text);
        return text;
    }

private:
    /** Returns a random substring. Short ones are more likely than long ones. */
    std::string substringOf(const std::string &text) {
        size_t from = below(text.size());
        return text.substr(from, below(1 + below(text.size() - from + 1)));
    }

    void mutate(std::string &text) {
        static const char *const fragments[] = {"(",        ")",      ";",      ",",      ".",    "'",     "\"",
                                                "`",        "/*",     "*/",     "--",     "#",    "\\",    "@",
                                                "$$",       "[",      "<<",     ":",      "*",    "END ",  " BEGIN ",
                                                " SELECT ", " FROM ", " CASE ", " JOIN ", " IF ", " LOOP "};
        size_t at = below(text.size() + 1);
        switch (below(7)) {
        case 0:
            text.resize(at);
            break;
        case 1:
            text.erase(0, at);
            break;
        case 2:
            text.erase(at, substringOf(text).size());
            break;
        case 3:
            text.insert(at, substringOf(text));
            break;
        case 4:
            text.insert(at, substringOf(anyStatement().text));
            break;
        case 5:
            text.insert(at, fragments[below(std::size(fragments))]);
            break;
        case 6:
            text.insert(at, 1, static_cast<char>(below(256)));
            break;
        }
    }

    const std::vector<Case> &statements;
    std::mt19937 random;
};

/**
 * Under the sanitizers, this test finds out-of-bounds reads, leaks and uses after free. Set ZERUD_DAMAGE to the number
 * of texts for a longer run; each text has its own seed.
 */
TEST_P(Properties, SurvivesDamagedText) {
    const char *wanted = std::getenv("ZERUD_DAMAGE");
    const uint32_t texts = wanted != nullptr ? std::strtoul(wanted, nullptr, 10) : 2000;
    const std::string valid = "SELECT x. FROM zz x";
    const std::vector<Case> statements = collectedStatements();
    std::unique_ptr<ZerudParser> parser = GetParam()->newParser();
    for (uint32_t seed = 0; seed < texts; ++seed) {
        Mutator mutator(statements, seed);
        const Case &statement = mutator.anyStatement();
        const std::string damaged = mutator.damaged(statement.text);
        // Save the text, so that it can be inspected after a crash.
        std::ofstream(testing::TempDir() + GetParam()->name + "-damaged.sql") << damaged;
        SCOPED_TRACE("seed " + std::to_string(seed) + ":\n" + damaged);
        // A buffer of the exact size lets the sanitizers detect a read past the end.
        std::unique_ptr<char[]> text(new char[damaged.size()]);
        std::memcpy(text.get(), damaged.data(), damaged.size());
        parser->parse(text.get(), damaged.size());
        for (int query = 0; query < 5; ++query) {
            auto caret = static_cast<uint32_t>(mutator.below(damaged.size() + 2));
            parser->findPossibleIdents(caret);
            parser->getPossibleVars(caret);
            parser->getOutline(caret);
        }
        parser->getPossibleIdents();
        parser->clearOutlineData();

        parser->parse(valid.data(), valid.size());
        ASSERT_EQ(parser->findPossibleIdents(9).size(), 1u) << "the parser no longer works";
    }
}
