#pragma once

#include <string>

/** Repeats `sample` as many times as fit into `size` characters, but at least once. */
inline std::string repeated(const std::string &sample, size_t size) {
    std::string text = sample;
    text.reserve(size);
    while (text.size() + sample.size() <= size)
        text += sample;
    return text;
}
