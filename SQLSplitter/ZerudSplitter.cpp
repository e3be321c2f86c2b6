#include "SQLSplitter/ZerudSplitter.h"

#include <algorithm>
#include <memory>
#include <new>
#include <utility>

ZerudSplitter::ZerudSplitter(ConnType kind) : connType(kind) {}

ZerudSplitter::~ZerudSplitter() {
    dropRanges(0);
}

void ZerudSplitter::addDelimiter(const char *, uint64_t) {}

const char *ZerudSplitter::currentDelimiter() const {
    return nullptr;
}

void ZerudSplitter::setCutGoOnly(bool) {}

void ZerudSplitter::splitStatements(const char *text, uint64_t length) {
    dropRanges(0);
    cutStatements(text, text != nullptr ? length : 0, 0);
}

/** The number of ranges that start at or before the position. */
static size_t countUpTo(const std::vector<SplitStatementRange *> &ranges, uint64_t position) {
    auto after = std::upper_bound(ranges.begin(), ranges.end(), position,
                                  [](uint64_t at, const SplitStatementRange *range) { return at < range->start; });
    return static_cast<size_t>(after - ranges.begin());
}

size_t ZerudSplitter::firstAffected(const char *, uint64_t position) const {
    // The edit may extend the last unchanged token (GO becomes GOTO), so the statement that contains that token is
    // affected. The previous statement is affected too, because its end was found by looking ahead: for example, a
    // semicolon followed by ELSE does not end a statement.
    size_t count = position > 0 ? countUpTo(ranges, position - 1) : 0;
    return count > 2 ? count - 2 : 0;
}

void ZerudSplitter::splitStatements(const char *text, uint64_t length, uint64_t position) {
    if (text == nullptr)
        length = 0;
    // If `position` is past the end of the text, no part of the text is known to be unchanged.
    const size_t first = firstAffected(text, position <= length ? position : 0);
    const uint64_t offset = first > 0 ? ranges[first]->start : 0;
    const size_t edited = std::max<size_t>(countUpTo(ranges, position), 1) - 1;

    // Statements before the edited one keep their range objects if the new split finds the same ranges.
    std::vector<std::unique_ptr<SplitStatementRange>> reusable;
    try {
        reusable.resize(edited - first);
    } catch (const std::bad_alloc &) {
        dropRanges(first); // These ranges describe the old text.
        throw;
    }
    for (size_t i = first; i < edited; ++i)
        reusable[i - first].reset(std::exchange(ranges[i], nullptr));
    dropRanges(first);

    cutStatements(text, length, offset);

    for (std::unique_ptr<SplitStatementRange> &old : reusable) {
        size_t count = countUpTo(ranges, old->start);
        if (count > 0 && ranges[count - 1]->start == old->start && ranges[count - 1]->end == old->end)
            delete std::exchange(ranges[count - 1], old.release());
    }
}

SplitStatementRange *ZerudSplitter::statementAt(uint64_t position) const {
    size_t count = countUpTo(ranges, position);
    return count > 0 ? ranges[count - 1] : nullptr;
}

std::vector<SplitStatementRange *> &ZerudSplitter::statements() {
    return ranges;
}

void ZerudSplitter::dropRanges(size_t first) {
    std::for_each(ranges.begin() + static_cast<ptrdiff_t>(first), ranges.end(),
                  [](SplitStatementRange *range) { delete range; });
    ranges.resize(first);
}
