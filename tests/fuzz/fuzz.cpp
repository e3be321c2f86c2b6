#include <algorithm>
#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <string>

#include "SQLSplitter/ZerudSplitter.h"
#include "frame/ZerudParser.h"

// A libFuzzer target: passes the input to the parser and the splitter of every server kind, and runs every query.

static void ask(ZerudParser &parser, std::string_view text, uint32_t hash) {
    static constexpr int32_t Versions[] = {0, 30000, 50700, 80000, 80400, 190000};
    parser.setVersion(Versions[hash % std::size(Versions)]);
    try {
        parser.parse(text.data(), text.size());
    } catch (const std::invalid_argument &) { // nested too deeply
    }
    parser.getPossibleIdents();
    const auto end = static_cast<uint32_t>(text.size());
    for (uint32_t caret : {0u, hash % (end + 1), hash / 256 % (end + 1), end, end + 1}) {
        parser.findPossibleIdents(caret);
        parser.findPossibleIdents("a", caret);
        parser.getPossibleVars(caret);
        parser.getOutline(caret);
    }
    parser.clearOutlineData();
}

static std::vector<std::pair<uint64_t, uint64_t>> rangesOf(ZerudSplitter &splitter) {
    std::vector<std::pair<uint64_t, uint64_t>> ranges;
    for (const SplitStatementRange *range : splitter.statements())
        ranges.emplace_back(range->start, range->end);
    return ranges;
}

/** Checks that a re-split matches a full split: for the same text, after a deletion, and after an insertion. */
static void split(ZerudSplitter &splitter, std::string_view text, uint32_t hash) {
    const size_t position = hash / 2 % (text.size() + 1);
    const size_t erased = 1 + (hash >> 24) % (hash >> 23 & 1 ? 4 : 256);
    const std::string shorter = std::string(text).erase(position, erased);
    splitter.setCutGoOnly(hash % 2 == 0);
    splitter.splitStatements(text.data(), text.size());
    for (std::string_view edited : {text, std::string_view(shorter), text}) {
        splitter.splitStatements(edited.data(), edited.size(), position);
        const auto resplit = rangesOf(splitter);
        splitter.splitStatements(edited.data(), edited.size());
        if (rangesOf(splitter) != resplit)
            std::abort();
    }
}

extern "C" int LLVMFuzzerTestOneInput(const char *data, size_t size) {
    // The parsers and splitters are reused across inputs, as in a host. The input is pure SQL, so that any script can
    // be a seed; versions and positions are derived from its hash.
    static std::unique_ptr<ZerudParser> parsers[ConnSnowflake + 1];
    static std::unique_ptr<ZerudSplitter> splitters[ConnSnowflake + 1];
    const std::string_view text(data, size);
    const auto hash = static_cast<uint32_t>(std::hash<std::string_view>()(text));
    for (int kind = ConnMySQL; kind <= ConnSnowflake; ++kind) {
        if (parsers[kind] == nullptr)
            parsers[kind].reset(ZerudParser::NewParser(static_cast<ConnType>(kind)));
        if (parsers[kind] != nullptr)
            ask(*parsers[kind], text, hash);
        if (splitters[kind] == nullptr)
            splitters[kind].reset(ZerudSplitter::NewSplitter(static_cast<ConnType>(kind)));
        if (splitters[kind] != nullptr)
            split(*splitters[kind], text, hash);
    }
    return 0;
}
