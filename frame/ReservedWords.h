#pragma once

#include <cstdint>
#include <initializer_list>
#include <limits>
#include <string_view>
#include <vector>

class ZerudParser;

/** Words that a server reserves from version `from` on, up to but without version `before`. */
struct WordGroup {
    int64_t from;
    int64_t before;
    std::initializer_list<const char *> words;
};

/** The words of a dialect, all in upper case; the groups may overlap. */
using WordTable = std::initializer_list<WordGroup>;

constexpr int64_t Oldest = std::numeric_limits<int64_t>::min();
constexpr int64_t Newest = std::numeric_limits<int64_t>::max();

/** The words of `table` that hold for `version`, sorted for the look-ups below. */
std::vector<const char *> wordsOfVersion(const WordTable &table, int32_t version);

/** True when the sorted `words` hold `word`, in any case. */
bool containsWord(const std::vector<const char *> &words, std::string_view word);

/** True when the owner's server reserves the word. Lexers ask this for every bare word. */
bool is_reserved_word(const ZerudParser *owner, std::string_view word);

/** True when the owner's server reserves the word, but lets it name a function. */
bool is_reserved_word_for_func(const ZerudParser *owner, std::string_view word);
