#include "SQLSplitter/AbstractZerudSplitter.h"

#include <memory>
#include <new>

/** Forwards every operation to the `ZerudSplitter` that it owns. */
class PlainSplitter final : public AbstractZerudSplitter {
public:
    explicit PlainSplitter(std::unique_ptr<ZerudSplitter> splitter) : splitter(std::move(splitter)) {}

    void splitStatements(const char *text, uint64_t length) override { splitter->splitStatements(text, length); }
    void splitStatements(const char *text, uint64_t length, uint64_t position) override {
        splitter->splitStatements(text, length, position);
    }
    SplitStatementRange *statementAt(uint64_t position) override { return splitter->statementAt(position); }
    std::vector<SplitStatementRange *> &statements() override { return splitter->statements(); }
    void release() override { delete this; }

private:
    const std::unique_ptr<ZerudSplitter> splitter;
};

AbstractZerudSplitter *NewSplitter(int32_t kind) {
    if (kind < ConnMySQL || kind > ConnMSSQL)
        return nullptr;
    try {
        std::unique_ptr<ZerudSplitter> splitter(ZerudSplitter::NewSplitter(static_cast<ConnType>(kind)));
        return splitter != nullptr ? new PlainSplitter(std::move(splitter)) : nullptr;
    } catch (const std::bad_alloc &) {
        return nullptr;
    }
}

void FreeSplitter(AbstractZerudSplitter *splitter) {
    if (splitter != nullptr)
        splitter->release();
}

void splitStatements(AbstractZerudSplitter *splitter, const char *text, uint64_t length) {
    try {
        if (splitter != nullptr)
            splitter->splitStatements(text, length);
    } catch (const std::bad_alloc &) {
        // An exception would terminate a host that is not written in C++.
    }
}

uint64_t statementsCount(AbstractZerudSplitter *splitter) {
    return splitter != nullptr ? splitter->statements().size() : 0;
}

/** Returns the range of the statement at `index`, or {0, 0} if there is no such statement. */
static SplitStatementRange rangeAt(AbstractZerudSplitter *splitter, uint64_t index) {
    const SplitStatementRange *range = index < statementsCount(splitter) ? splitter->statements()[index] : nullptr;
    return range != nullptr ? *range : SplitStatementRange{};
}

uint64_t statementStart(AbstractZerudSplitter *splitter, uint64_t index) {
    return rangeAt(splitter, index).start;
}

uint64_t statementEnd(AbstractZerudSplitter *splitter, uint64_t index) {
    return rangeAt(splitter, index).end;
}
