#pragma once

#include <initializer_list>
#include <memory>

#include "SQLSplitter/CutterTokens.h"
#include "SQLSplitter/ZerudSplitter.h"

/** A token that ends a statement. Other tokens that a splitting lexer returns stand between two statements. */
struct StatementEnd {
    enum Place {
        BeforeToken, ///< the token is a delimiter and belongs to no statement
        WithToken    ///< the token is the last part of the statement
    };

    ANTLR3_UINT32 token;
    Place place;
};

/**
 * The cut, which is the same for all dialects.
 *
 * `Statement` is what the actions of a dialect's splitting lexer know of the statement being read. Each statement
 * starts with a new one. So a cut from any statement on goes as the cut of the whole text went, and splitting again
 * after an edit gives what splitting everything would. What outlives a statement belongs into the dialect's splitter,
 * which must restore it when a cut starts in the middle of the text.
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
                    addRange(end.place == StatementEnd::BeforeToken ? token.start() : token.after());
            start = token.after();
            statement = Statement();
        }
        if (start != length)
            addRange(length);
    }

    /** Takes back the cuts after the statement at `index`, which then goes on up to here. */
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
    uint64_t start = 0; ///< of the statement being read
};
