#include <memory>

#include "SQLSplitter/ZerudSplitter.h"
#include "tests/Question.h"

/** Escapes tabs and line breaks to make them visible. A line feed also starts a new line in the answer. */
static std::string visible(std::string_view text) {
    std::string shown;
    for (char c : text)
        shown += c == '\n' ? "\\n\n" : c == '\r' ? "\\r" : c == '\t' ? "\\t" : std::string(1, c);
    return shown;
}

/**
 * Each statement, with the offsets of its first and last character and its text. With the option `go`, only GO lines
 * end a statement.
 */
static Question split("split", [](const Case &asked) {
    std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(asked.dialect));
    splitter->setCutGoOnly(asked.options.count("go") > 0);
    std::string script = asked.script();
    splitter->splitStatements(script.data(), script.size());
    std::string answer;
    for (const SplitStatementRange *range : splitter->statements()) {
        uint64_t size = range->end + 1 - range->start;
        answer += std::to_string(range->start) + "..";
        answer += size == 0 ? "" : std::to_string(range->end);
        answer += " [" + visible(std::string_view(script).substr(range->start, size)) + "]\n";
    }
    return answer;
});
