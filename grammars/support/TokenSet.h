#pragma once

#include <cstdint>
#include <initializer_list>

/** A set of token types, made when the library is compiled. The end of the text is in none. */
class TokenSet {
public:
    constexpr TokenSet(std::initializer_list<uint32_t> types) {
        for (uint32_t type : types)
            bits[type / 64] |= uint64_t(1) << type % 64;
    }

    constexpr bool has(uint32_t type) const { return type < 64 * Words && (bits[type / 64] >> type % 64 & 1) != 0; }

    constexpr bool isEmpty() const {
        for (uint64_t word : bits) {
            if (word != 0)
                return false;
        }
        return true;
    }

    /** The types of both sets. */
    constexpr TokenSet operator|(const TokenSet &other) const {
        TokenSet both = *this;
        for (uint32_t i = 0; i < Words; ++i)
            both.bits[i] |= other.bits[i];
        return both;
    }

private:
    static constexpr uint32_t Words = 16;
    uint64_t bits[Words] = {};
};
