#pragma once

#include <cstdint>
#include <initializer_list>

/** The type of a token or tree node. The `.vocabulary` files list the types. */
using TokenType = uint32_t;

/** A set of token types that can be built at compile time. No set contains EOF. */
class TokenSet {
public:
    constexpr TokenSet() = default;

    constexpr TokenSet(std::initializer_list<TokenType> types) {
        for (TokenType type : types)
            bits[type / 64] |= uint64_t(1) << type % 64;
    }

    constexpr bool has(TokenType type) const { return type < 64 * Words && (bits[type / 64] >> type % 64 & 1) != 0; }

    constexpr bool isEmpty() const {
        for (uint64_t word : bits) {
            if (word != 0)
                return false;
        }
        return true;
    }

    /** Adds the types of the other set. */
    constexpr TokenSet &operator|=(const TokenSet &other) {
        for (uint32_t i = 0; i < Words; ++i)
            bits[i] |= other.bits[i];
        return *this;
    }

    /** Removes the types of the other set. */
    constexpr TokenSet &operator-=(const TokenSet &other) {
        for (uint32_t i = 0; i < Words; ++i)
            bits[i] &= ~other.bits[i];
        return *this;
    }

    constexpr TokenSet operator|(const TokenSet &other) const { return TokenSet(*this) |= other; }
    constexpr TokenSet operator-(const TokenSet &other) const { return TokenSet(*this) -= other; }

private:
    static constexpr uint32_t Words = 8;
    uint64_t bits[Words] = {};
};
