#include <algorithm>
#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <string>

#include "SQLSplitter/ZerudSplitter.h"
#include "frame/ZerudParser.h"

// A target for libFuzzer: gives a text to the parser and the splitter of every kind of server, and asks all there is.

static void ask(ZerudParser &parser, std::string_view text, uint32_t chance) {
    static constexpr int32_t Versions[] = {0, 30000, 50700, 80000, 80400, 190000};
    parser.setVersion(Versions[chance % std::size(Versions)]);
    try {
        parser.parse(text.data(), text.size());
    } catch (const std::invalid_argument &) { // nested too deeply
    }
    parser.getPossibleIdents();
    const auto end = static_cast<uint32_t>(text.size());
    for (uint32_t caret : {0u, chance % (end + 1), chance / 256 % (end + 1), end, end + 1}) {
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

/** A re-split gives the ranges of a full split: of the same text, after a deletion, and after an insertion. */
static void split(ZerudSplitter &splitter, std::string_view text, uint32_t chance) {
    const size_t position = chance / 2 % (text.size() + 1);
    const size_t erased = 1 + (chance >> 24) % (chance >> 23 & 1 ? 4 : 256);
    const std::string shorter = std::string(text).erase(position, erased);
    splitter.setCutGoOnly(chance % 2 == 0);
    splitter.splitStatements(text.data(), text.size());
    for (std::string_view edited : {text, std::string_view(shorter), text}) {
        splitter.splitStatements(edited.data(), edited.size(), position);
        const auto again = rangesOf(splitter);
        splitter.splitStatements(edited.data(), edited.size());
        if (rangesOf(splitter) != again)
            std::abort();
    }
}

extern "C" int LLVMFuzzerTestOneInput(const char *data, size_t size) {
    // The objects stay, as those of a host do. The input is nothing but SQL, so that any script can be a seed.
    static std::unique_ptr<ZerudParser> parsers[ConnSnowflake + 1];
    static std::unique_ptr<ZerudSplitter> splitters[ConnSnowflake + 1];
    const std::string_view text(data, size);
    const auto chance = static_cast<uint32_t>(std::hash<std::string_view>()(text));
    for (int kind = ConnMySQL; kind <= ConnSnowflake; ++kind) {
        if (parsers[kind] == nullptr)
            parsers[kind].reset(ZerudParser::NewParser(static_cast<ConnType>(kind)));
        if (parsers[kind] != nullptr)
            ask(*parsers[kind], text, chance);
        if (splitters[kind] == nullptr)
            splitters[kind].reset(ZerudSplitter::NewSplitter(static_cast<ConnType>(kind)));
        if (splitters[kind] != nullptr)
            split(*splitters[kind], text, chance);
    }
    return 0;
}
