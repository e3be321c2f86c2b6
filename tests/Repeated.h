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

/** Texts of one kind in any size: `start`, `open` so many times, `middle`, and `close` as often as `open`. */
struct Shape {
    std::string start, open, middle = "", close = "";

    std::string text(size_t size) const { return start + repeated(open, size) + middle + repeated(close, size); }
};
