#pragma once

#include <initializer_list>
#include <memory>

#include "SQLSplitter/CutterTokens.h"
#include "SQLSplitter/ZerudSplitter.h"

/**
 * A token type that ends a statement. Any other token that a cutter returns is a client command between statements, and
 * belongs to none of them.
 */
struct StatementEnd {
    enum Position {
        BeforeToken, ///< the token is a delimiter and belongs to no statement
        WithToken    ///< the token is the last part of the statement
    };

    ANTLR3_UINT32 token;
    Position position;
};

/**
 * The splitting loop, which all dialects share.
 *
 * `Statement` is the state that the actions of the dialect's cutter keep about the current statement. It is reset at
 * the start of each statement. Splitting can therefore resume at any statement, and a re-split after an edit yields the
 * same ranges as a full split. State that outlives a statement belongs in the dialect's splitter, which must restore it
 * when splitting resumes in the middle of the text.
 */
template <class Statement>
class DialectSplitter : public ZerudSplitter {
public:
    Statement statement;

protected:
    using ZerudSplitter::ZerudSplitter;

    template <auto NewLexer>
    void cut(const char *text, uint64_t length, uint64_t offset, std::initializer_list<StatementEnd> ends) {
        if (offset == length)
            return;
        CutterTokens<NewLexer> token(*this, arena, text, length, offset);
        start = offset;
        statement = Statement();
        while (token.next()) {
            for (StatementEnd end : ends)
                if (end.token == token.type())
                    addRange(end.position == StatementEnd::BeforeToken ? token.start() : token.after());
            start = token.after();
            statement = Statement();
        }
        if (start != length)
            addRange(length);
    }

    /** Makes the statement at `index` the current statement again, so that it absorbs all statements after it. */
    void reopenStatement(size_t index) {
        start = ranges[index]->start;
        dropRanges(index);
    }

private:
    void addRange(uint64_t after) {
        auto range = std::make_unique<SplitStatementRange>(SplitStatementRange{start, after - 1});
        ranges.push_back(range.get());
        range.release();
    }

    Arena arena;
    uint64_t start = 0; ///< the offset of the current statement
};
