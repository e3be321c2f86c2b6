#pragma once

#include <cstdint>
#include <vector>

#include "frame/queries/TokenList.h"

/** The places of words, which outlive the lexer that cut them. */
class CopiedTokens final : public TokenList {
public:
    size_t size() const override { return tokens.size(); }
    std::string_view at(size_t index) const override { return {tokens[index].start, tokens[index].length}; }
    bool isHidden(size_t index) const override { return tokens[index].isHidden; }
    bool beginsTable(size_t index) const override { return tokens[index].beginsTable; }

    /** Adds a word, unless it is empty. */
    void add(std::string_view word);
    void add(const TokenList &words);

    /** Adds those words of `outer` that none here overlaps, and brings all into text order. */
    void surroundWith(const TokenList &outer);

    void clear() { tokens = std::vector<Token>(); }

private:
    struct Token {
        const char *start;
        uint32_t length;
        bool isHidden = false;
        bool beginsTable = false;
    };

    void add(const TokenList &words, size_t index);

    std::vector<Token> tokens;
};
