#include <filesystem>
#include <memory>

#include <gtest/gtest.h>

#include "SQLSplitter/CutterTokens.h"
#include "SQLSplitter/ZerudSplitter.h"
#include "tests/Case.h"

// What holds for each script of the text cases, whatever its dialect.

/** Scripts are split at each place; a long one only at so many of them, to bound the time. */
static constexpr size_t PlacesOfScript = 2000;

using Ranges = std::vector<std::pair<uint64_t, uint64_t>>;

static Ranges rangesOf(ZerudSplitter &splitter) {
    Ranges ranges;
    for (const SplitStatementRange *range : splitter.statements())
        ranges.emplace_back(range->start, range->end);
    return ranges;
}

template <class Check>
static void forEachCase(Check check) {
    for (const auto &entry : std::filesystem::recursive_directory_iterator(TESTS "/cases")) {
        if (entry.path().extension() != ".txt")
            continue;
        for (const Case &asked : readCases(entry.path())) {
            SCOPED_TRACE(entry.path().string() + ":" + std::to_string(asked.line));
            check(asked);
            if (testing::Test::HasFailure())
                return;
        }
    }
}

template <class Check>
static void forEachScript(Check check) {
    forEachCase([&](const Case &asked) {
        std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(asked.dialect));
        ASSERT_NE(splitter, nullptr);
        check(*splitter, asked.script());
    });
}

TEST(EveryScript, SplitsAgainAsTheFirstTime) {
    forEachScript([](ZerudSplitter &splitter, const std::string &script) {
        splitter.splitStatements(script.data(), script.size());
        Ranges all = rangesOf(splitter);
        for (size_t place = 0; place <= script.size() + 1; place += 1 + script.size() / PlacesOfScript) {
            splitter.splitStatements(script.data(), script.size(), place);
            ASSERT_EQ(rangesOf(splitter), all) << "again from " << place;
        }
    });
}

/** The statement objects with the ranges that they hold now. */
static std::vector<std::pair<const SplitStatementRange *, SplitStatementRange>> objectsOf(ZerudSplitter &splitter) {
    std::vector<std::pair<const SplitStatementRange *, SplitStatementRange>> objects;
    for (const SplitStatementRange *range : splitter.statements())
        objects.emplace_back(range, *range);
    return objects;
}

/** Re-splits `text`, which was edited at `place`, and compares that with a full split by `fresh`. */
static void checkEdit(ZerudSplitter &splitter, ZerudSplitter &fresh, const std::string &text, size_t place) {
    const auto before = objectsOf(splitter);
    splitter.splitStatements(text.data(), text.size(), place);
    fresh.splitStatements(text.data(), text.size());
    ASSERT_EQ(rangesOf(splitter), rangesOf(fresh)) << "edited at " << place << ":\n" << text;
    ASSERT_STREQ(splitter.currentDelimiter(), fresh.currentDelimiter());
    const auto after = objectsOf(splitter);
    for (size_t i = 0; i < after.size() && i + 1 < before.size() && before[i + 1].second.start <= place; ++i) {
        if (after[i].second.start == before[i].second.start && after[i].second.end == before[i].second.end) {
            ASSERT_EQ(after[i].first, before[i].first) << "statement " << i << ", edited at " << place;
        }
    }
}

/** Erases each line from its end and types it again, key by key. */
static void retypeEachLine(const Case &asked) {
    std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(asked.dialect));
    std::unique_ptr<ZerudSplitter> fresh(ZerudSplitter::NewSplitter(asked.dialect));
    splitter->setCutGoOnly(asked.options.count("go") > 0);
    fresh->setCutGoOnly(asked.options.count("go") > 0);
    const std::string script = asked.script();
    std::string text = script;
    splitter->splitStatements(text.data(), text.size());
    for (size_t start = 0, end; start < script.size(); start = end) {
        end = std::min(script.find('\n', start), script.size() - 1) + 1;
        // The line break goes last and comes back first, so that the line is typed between its neighbours.
        const size_t lineBreak = end - 1;
        for (size_t place = lineBreak; place > start; --place)
            ASSERT_NO_FATAL_FAILURE(checkEdit(*splitter, *fresh, text.erase(place - 1, 1), place - 1));
        ASSERT_NO_FATAL_FAILURE(checkEdit(*splitter, *fresh, text.erase(start, 1), start));
        ASSERT_NO_FATAL_FAILURE(checkEdit(*splitter, *fresh, text.insert(start, 1, script[lineBreak]), start));
        for (size_t place = start; place < lineBreak; ++place)
            ASSERT_NO_FATAL_FAILURE(checkEdit(*splitter, *fresh, text.insert(place, 1, script[place]), place));
    }
}

TEST(EveryScript, SplitsAfterEachKeyAsAFullSplit) {
    forEachCase([](const Case &asked) {
        if (asked.question == "split")
            retypeEachLine(asked);
    });
}

TEST(EveryScript, SplitsWhereverItEnds) {
    uint64_t failures = lexerFailures();
    forEachScript([=](ZerudSplitter &splitter, const std::string &script) {
        for (size_t size = 0; size <= script.size(); size += 1 + script.size() / PlacesOfScript) {
            // A block of its own, so that the sanitizer sees a read after the end.
            std::vector<char> beginning(script.begin(), script.begin() + static_cast<ptrdiff_t>(size));
            splitter.splitStatements(beginning.data(), size);
            uint64_t covered = 0;
            for (auto [start, end] : rangesOf(splitter)) {
                ASSERT_GE(start, covered) << "cut at " << size;
                covered = end + 1;
                ASSERT_GE(covered, start) << "cut at " << size;
                ASSERT_LE(covered, size) << "cut at " << size;
            }
            ASSERT_EQ(lexerFailures(), failures) << "a rule of the lexer failed; cut at " << size;
        }
    });
}
