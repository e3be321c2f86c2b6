#pragma once

#include <string>

/** Returns `piece` repeated `count` times. */
inline std::string repeated(const std::string &piece, size_t count) {
    std::string text;
    text.reserve(piece.size() * count);
    while (count-- > 0)
        text += piece;
    return text;
}

/** A pattern for texts of any size: `start`, then `open` repeated, then `middle`, then `close` repeated as often. */
struct Shape {
    std::string start, open, middle = "", close = "";

    std::string text(size_t size) const { return start + repeated(open, size) + middle + repeated(close, size); }
};
