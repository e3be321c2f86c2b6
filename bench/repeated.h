#pragma once

#include <string>

/** The sample again and again until the text has `size` characters; the last copy is whole. */
inline std::string repeated(const std::string &sample, size_t size) {
    std::string text;
    text.reserve(size + sample.size());
    while (text.size() < size)
        text += sample;
    return text;
}
