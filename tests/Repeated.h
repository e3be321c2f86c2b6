#pragma once

#include <string>

/** `piece`, `count` times in a row. */
inline std::string repeated(const std::string &piece, size_t count) {
    std::string text;
    text.reserve(piece.size() * count);
    while (count-- > 0)
        text += piece;
    return text;
}
