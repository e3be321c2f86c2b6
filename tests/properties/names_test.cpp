#include <algorithm>

#include <gtest/gtest.h>

#include "frame/ReservedWords.h"
#include "tests/Question.h"
#include "tests/properties/EachDialect.h"

/** Where a table, a column and an alias stand in every dialect. */
static const std::vector<std::string> PlacesOfNames = {
    "SELECT % FROM t",
    "SELECT a, %, % b, % AS c, t.%, %.a FROM t",
    "SELECT a %, b AS %, f(c) %, 1 + 2 % FROM t",
    "SELECT % + 1 a, b + % c, f(%) d, f(1, %) e, %(1, 2) g FROM t",
    "SELECT CASE WHEN % IS NULL THEN % ELSE % END a, CASE % WHEN 1 THEN 2 END b FROM t",
    "SELECT a FROM %",
    "SELECT a FROM % b, % AS c, s.% d, %.t e JOIN % f ON 1 = 1",
    "SELECT a FROM t %, u AS %, (SELECT 1) % JOIN v % ON 1 = 1 WHERE b = 1",
    "SELECT a FROM t %",
    "SELECT a FROM t JOIN u ON % = % JOIN v USING (%) WHERE % > 1 AND b = % GROUP BY %, b HAVING % ORDER BY %, b, %",
    "SELECT a FROM t WHERE b IN (SELECT % FROM %) AND % UNION SELECT % FROM u",
};

static std::string modelOf(const Dialect &dialect, const std::string &place, const std::string &name) {
    Case asked;
    asked.dialect = dialect.kind;
    for (char c : place + "; SELECT a FROM t")
        asked.text += c == '%' ? name : std::string(1, c);
    return Question::all().at("model")(asked);
}

/** A word that a skip or a look-ahead goes by may be somebody's column: the model is that of any other name. */
TEST_P(Properties, KeywordsAsNames) {
    const Dialect &dialect = *GetParam();
    std::unique_ptr<ZerudParser> parser = dialect.newParser();
    std::vector<std::string> places = PlacesOfNames;
    places.insert(places.end(), dialect.placesOfNames.begin(), dialect.placesOfNames.end());
    for (const Keywords::Entry &keyword : *dialect.vocabulary) {
        const std::string word(keyword.word);
        if (word.empty() || is_reserved_word(parser.get(), word) || is_reserved_word_for_func(parser.get(), word) ||
            std::count(dialect.neverNames.begin(), dialect.neverNames.end(), word))
            continue;
        const bool worksInFrom = std::count(dialect.keywordsOfFrom.begin(), dialect.keywordsOfFrom.end(), word);
        const bool isNeverAssigned = std::count(dialect.neverAssigned.begin(), dialect.neverAssigned.end(), word);
        for (const std::string &place : places) {
            if (isNeverAssigned && place.find("% :=") != std::string::npos)
                continue;
            if (worksInFrom && place.find('%', place.find(" FROM ")) != std::string::npos)
                continue;
            const std::string usual = modelOf(dialect, place, std::string(word.size(), 'z'));
            const std::string model = modelOf(dialect, place, word);
            auto isAlike = [](char expected, char found) { return expected == found || expected == 'z'; };
            EXPECT_TRUE(std::equal(usual.begin(), usual.end(), model.begin(), model.end(), isAlike))
                << word << " in " << place << "\n"
                << model;
        }
    }
}
