#pragma once

#include <string>

/** The sample as often as it fits into `size` characters, and once at least. */
inline std::string repeated(const std::string &sample, size_t size) {
    std::string text = sample;
    text.reserve(size);
    while (text.size() + sample.size() <= size)
        text += sample;
    return text;
}
