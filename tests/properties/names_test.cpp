#include <algorithm>

#include <gtest/gtest.h>

#include "frame/ReservedWords.h"
#include "tests/Question.h"
#include "tests/properties/EachDialect.h"

/** SQL for all dialects in which each % marks the position of a table, a column or an alias. */
static const std::vector<std::string> CommonIdentifierTemplates = {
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

static std::string modelOf(const Dialect &dialect, const std::string &sql, const std::string &name) {
    Case asked;
    asked.dialect = dialect.kind;
    for (char c : sql + "; SELECT a FROM t")
        asked.text += c == '%' ? name : std::string(1, c);
    return Question::all().at("model")(asked);
}

/** An unreserved keyword can be somebody's column name, so it must yield the same model as any other identifier. */
TEST_P(Properties, UnreservedKeywordsWorkAsIdentifiers) {
    const Dialect &dialect = *GetParam();
    std::unique_ptr<ZerudParser> parser = dialect.newParser();
    std::vector<std::string> templates = CommonIdentifierTemplates;
    templates.insert(templates.end(), dialect.identifierTemplates.begin(), dialect.identifierTemplates.end());
    for (const Keywords::Entry &keyword : *dialect.vocabulary) {
        const std::string word(keyword.word);
        if (word.empty() || is_reserved_word(parser.get(), word) || is_reserved_word_for_func(parser.get(), word) ||
            std::count(dialect.neverIdentifiers.begin(), dialect.neverIdentifiers.end(), word))
            continue;
        const bool isKeywordInFrom = std::count(dialect.keywordsInFrom.begin(), dialect.keywordsInFrom.end(), word);
        const bool isNeverAssigned = std::count(dialect.neverAssigned.begin(), dialect.neverAssigned.end(), word);
        for (const std::string &sql : templates) {
            if (isNeverAssigned && sql.find("% :=") != std::string::npos)
                continue;
            if (isKeywordInFrom && sql.find('%', sql.find(" FROM ")) != std::string::npos)
                continue;
            const std::string baseline = modelOf(dialect, sql, std::string(word.size(), 'z'));
            const std::string model = modelOf(dialect, sql, word);
            auto matches = [](char expected, char found) { return expected == found || expected == 'z'; };
            EXPECT_TRUE(std::equal(baseline.begin(), baseline.end(), model.begin(), model.end(), matches))
                << word << " in " << sql << "\n"
                << model;
        }
    }
}
