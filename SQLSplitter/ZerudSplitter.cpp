#include "SQLSplitter/ZerudSplitter.h"

#include <algorithm>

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
    cutStatements(text, length, 0);
}

/** The number of ranges that start at or before the position. */
static size_t countUpTo(const std::vector<SplitStatementRange *> &ranges, uint64_t position) {
    auto behind = std::upper_bound(ranges.begin(), ranges.end(), position,
                                   [](uint64_t at, const SplitStatementRange *range) { return at < range->start; });
    return static_cast<size_t>(behind - ranges.begin());
}

void ZerudSplitter::splitStatements(const char *text, uint64_t length, uint64_t position) {
    size_t kept = countUpTo(ranges, position);
    // Behind the end, the text is shorter than the host says, and nothing of the last split is sure.
    if (kept <= 1 || position > length) {
        splitStatements(text, length);
        return;
    }
    uint64_t offset = ranges[kept - 1]->start;
    dropRanges(kept - 1);
    cutStatements(text, length, offset);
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
