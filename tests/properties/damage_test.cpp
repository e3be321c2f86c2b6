#include <cstdlib>
#include <cstring>
#include <fstream>
#include <memory>
#include <random>

#include <gtest/gtest.h>

#include "frame/ZerudParser.h"
#include "tests/properties/EachDialect.h"

/** Breaks texts the way that editing, pasting and bad luck do. The same seed gives the same damage everywhere. */
class Vandal {
public:
    Vandal(const std::vector<Case> &statements, uint32_t seed) : statements(statements), random(seed) {}

    size_t below(size_t limit) { return limit == 0 ? 0 : random() % limit; }

    const Case &anyStatement() { return statements[below(statements.size())]; }

    std::string damaged(std::string text) {
        for (size_t blows = 1 + below(4); blows > 0; --blows)
            strike(text);
        return text;
    }

private:
    /** Some characters of the text; short runs are more likely than long ones. */
    std::string piece(const std::string &text) {
        size_t from = below(text.size());
        return text.substr(from, below(1 + below(text.size() - from + 1)));
    }

    void strike(std::string &text) {
        static const char *const signs[] = {"(",        ")",      ";",      ",",      ".",    "'",     "\"",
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
            text.erase(at, piece(text).size());
            break;
        case 3:
            text.insert(at, piece(text));
            break;
        case 4:
            text.insert(at, piece(anyStatement().text));
            break;
        case 5:
            text.insert(at, signs[below(std::size(signs))]);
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
 * Under the sanitizers this finds what reads outside the text, leaks, or uses what is gone. ZERUD_DAMAGE sets the
 * number of texts, for longer runs; the seed counts on, so more texts are other texts.
 */
TEST_P(Properties, Damage) {
    const char *wanted = std::getenv("ZERUD_DAMAGE");
    const uint32_t texts = wanted != nullptr ? std::strtoul(wanted, nullptr, 10) : 2000;
    const std::string sound = "SELECT x. FROM zz x";
    const std::vector<Case> statements = collectedStatements();
    std::unique_ptr<ZerudParser> parser = GetParam()->newParser();
    for (uint32_t seed = 0; seed < texts; ++seed) {
        Vandal vandal(statements, seed);
        const Case &statement = vandal.anyStatement();
        const std::string damaged = vandal.damaged(statement.text);
        std::ofstream(testing::TempDir() + GetParam()->name + "-damaged.sql")
            << damaged; // what to look at after a crash
        SCOPED_TRACE("seed " + std::to_string(seed) + ":\n" + damaged);
        // A buffer of exactly this size, so that a read after its end is noticed.
        std::unique_ptr<char[]> text(new char[damaged.size()]);
        std::memcpy(text.get(), damaged.data(), damaged.size());
        parser->parse(text.get(), damaged.size());
        for (int question = 0; question < 5; ++question) {
            auto caret = static_cast<uint32_t>(vandal.below(damaged.size() + 2));
            parser->findPossibleIdents(caret);
            parser->getPossibleVars(caret);
            parser->getOutline(caret);
        }
        parser->getPossibleIdents();
        parser->clearOutlineData();

        parser->parse(sound.data(), sound.size());
        ASSERT_EQ(parser->findPossibleIdents(9).size(), 1u) << "the object no longer works";
    }
}
