#include <filesystem>
#include <memory>

#include <gtest/gtest.h>

#include "SQLSplitter/CutterTokens.h"
#include "SQLSplitter/ZerudSplitter.h"
#include "tests/Case.h"

// Properties of the splitters that must hold for the text of every case, in any dialect.

/** A script is tested at every position, or at about this many positions if it is longer, to limit the time. */
static constexpr size_t MaxPositions = 2000;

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

TEST(EveryScript, ResplitOfUnchangedTextMatchesAFullSplit) {
    forEachScript([](ZerudSplitter &splitter, const std::string &script) {
        splitter.splitStatements(script.data(), script.size());
        Ranges all = rangesOf(splitter);
        for (size_t position = 0; position <= script.size() + 1; position += 1 + script.size() / MaxPositions) {
            splitter.splitStatements(script.data(), script.size(), position);
            ASSERT_EQ(rangesOf(splitter), all) << "re-split from " << position;
        }
    });
}

/** Returns the address and the current value of each range object. */
static std::vector<std::pair<const SplitStatementRange *, SplitStatementRange>> objectsOf(ZerudSplitter &splitter) {
    std::vector<std::pair<const SplitStatementRange *, SplitStatementRange>> objects;
    for (const SplitStatementRange *range : splitter.statements())
        objects.emplace_back(range, *range);
    return objects;
}

/** Re-splits `text`, which was edited at `position`, and compares the result with a full split by `fresh`. */
static void checkEdit(ZerudSplitter &splitter, ZerudSplitter &fresh, const std::string &text, size_t position) {
    const auto before = objectsOf(splitter);
    splitter.splitStatements(text.data(), text.size(), position);
    fresh.splitStatements(text.data(), text.size());
    ASSERT_EQ(rangesOf(splitter), rangesOf(fresh)) << "edited at " << position << ":\n" << text;
    ASSERT_STREQ(splitter.currentDelimiter(), fresh.currentDelimiter());
    const auto after = objectsOf(splitter);
    for (size_t i = 0; i < after.size() && i + 1 < before.size() && before[i + 1].second.start <= position; ++i) {
        if (after[i].second.start == before[i].second.start && after[i].second.end == before[i].second.end) {
            ASSERT_EQ(after[i].first, before[i].first) << "statement " << i << ", edited at " << position;
        }
    }
}

/** Deletes each line backwards and retypes it, checking the split after every keystroke. */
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
        // The line break is deleted last and restored first, so that the text is typed on a line of its own.
        const size_t lineBreak = end - 1;
        for (size_t position = lineBreak; position > start; --position)
            ASSERT_NO_FATAL_FAILURE(checkEdit(*splitter, *fresh, text.erase(position - 1, 1), position - 1));
        ASSERT_NO_FATAL_FAILURE(checkEdit(*splitter, *fresh, text.erase(start, 1), start));
        ASSERT_NO_FATAL_FAILURE(checkEdit(*splitter, *fresh, text.insert(start, 1, script[lineBreak]), start));
        for (size_t position = start; position < lineBreak; ++position)
            ASSERT_NO_FATAL_FAILURE(checkEdit(*splitter, *fresh, text.insert(position, 1, script[position]), position));
    }
}

TEST(EveryScript, ResplitAfterEachKeystrokeMatchesAFullSplit) {
    forEachCase([](const Case &asked) {
        if (asked.question == "split")
            retypeEachLine(asked);
    });
}

TEST(EveryScript, EveryPrefixSplitsIntoValidRanges) {
    uint64_t failures = lexerFailures();
    forEachScript([=](ZerudSplitter &splitter, const std::string &script) {
        for (size_t size = 0; size <= script.size(); size += 1 + script.size() / MaxPositions) {
            // A buffer of the exact size lets the sanitizers detect a read past the end.
            std::vector<char> prefix(script.begin(), script.begin() + static_cast<ptrdiff_t>(size));
            splitter.splitStatements(prefix.data(), size);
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
