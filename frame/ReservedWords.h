#pragma once

#include <cstdint>
#include <initializer_list>
#include <limits>
#include <string_view>
#include <vector>

class ZerudParser;

/** Words that are reserved in the server versions `from` <= version < `before`, encoded as for `setVersion`. */
struct WordGroup {
    int64_t from;
    int64_t before;
    std::initializer_list<const char *> words;
};

/** The reserved words of a dialect, in upper case. The groups may overlap. */
using WordTable = std::initializer_list<WordGroup>;

constexpr int64_t Oldest = std::numeric_limits<int64_t>::min();
constexpr int64_t Newest = std::numeric_limits<int64_t>::max();

/** Returns the words of `table` that apply to `version`, sorted as `containsWord` requires. */
std::vector<const char *> wordsOfVersion(const WordTable &table, int32_t version);

/** True if the sorted list `words` contains `word`, ignoring case. */
bool containsWord(const std::vector<const char *> &words, std::string_view word);

/** True if the server of `owner` reserves the word. The lexers call this for every unquoted word. */
bool is_reserved_word(const ZerudParser *owner, std::string_view word);

/** True if the server of `owner` reserves the word but allows it as a function name. */
bool is_reserved_word_for_func(const ZerudParser *owner, std::string_view word);
