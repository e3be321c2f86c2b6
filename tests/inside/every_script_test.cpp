/*
 * Runs the splitter over the scripts of the text cases, without looking at the expected answers.
 * One test splits again from many places and wants the ranges of the full split; the other cuts
 * the script short at many lengths and wants ranges in order, inside the text and without a failed
 * lexer rule. Both hand their check to forEachScript, which makes a fresh splitter for each case.
 */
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

// Copies the numbers, since they are compared after the splitter has split again.
static Ranges rangesOf(ZerudSplitter &splitter) {
    Ranges ranges;
    for (const SplitStatementRange *range : splitter.statements())
        ranges.emplace_back(range->start, range->end);
    return ranges;
}

template <class Check>
static void forEachScript(Check check) {
    for (const auto &entry : std::filesystem::recursive_directory_iterator(TESTS "/cases")) {
        if (entry.path().extension() != ".txt")
            continue;
        for (const Case &asked : readCases(entry.path())) {
            std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(asked.dialect));
            // A dialect without a splitter is passed over, unless the case asks for a split; then
            // the assertion below fails.
            if (splitter == nullptr && asked.question != "split")
                continue;
            ASSERT_NE(splitter, nullptr);
            SCOPED_TRACE(entry.path().string() + ":" + std::to_string(asked.line));
            check(*splitter, asked.script());
            // An ASSERT in the check leaves only the lambda, so the loop has to be ended here.
            if (testing::Test::HasFailure())
                return;
        }
    }
}

TEST(EveryScript, SplitsAgainAsTheFirstTime) {
    forEachScript([](ZerudSplitter &splitter, const std::string &script) {
        splitter.splitStatements(script.data(), script.size());
        Ranges all = rangesOf(splitter);
        // A script of 5000 characters is taken in steps of 1 + 5000 / 2000 = 3. The bound lets a
        // place lie one behind the end.
        for (size_t place = 0; place <= script.size() + 1; place += 1 + script.size() / PlacesOfScript) {
            splitter.splitStatements(script.data(), script.size(), place);
            ASSERT_EQ(rangesOf(splitter), all) << "again from " << place;
        }
    });
}

TEST(EveryScript, SplitsWhereverItEnds) {
    uint64_t failures = lexerFailures();
    forEachScript([=](ZerudSplitter &splitter, const std::string &script) {
        for (size_t size = 0; size <= script.size(); size += 1 + script.size() / PlacesOfScript) {
            // A block of its own, so that the sanitizer sees a read behind the end.
            std::vector<char> beginning(script.begin(), script.begin() + static_cast<ptrdiff_t>(size));
            splitter.splitStatements(beginning.data(), size);
            uint64_t covered = 0;
            // The first place behind the previous range is kept in covered. An empty range may end
            // one before its start; at 0 that end wraps around, and adding 1 gives 0 again.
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
