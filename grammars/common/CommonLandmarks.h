#pragma once

#include <vector>

#include "grammars/common/Neighbours.h"
#include "grammars/support/WordStream.h"

/**
 * Goes over the whole text once before the parser reads it. Gives each word its type by its neighbours, and marks where
 * a part of the text surely ends (`Landmark`). Afterwards each question of the parser costs the same, however deep the
 * text is nested.
 *
 * A dialect derives its `Landmarks` from this to tell the words that only it has.
 */
class CommonLandmarks : protected Neighbours {
public:
    explicit CommonLandmarks(const WordSets &sets) : Neighbours(sets) {}
    virtual ~CommonLandmarks() = default;

    /** `serverVersion` is that of the owner. */
    void find(WordStream &words, int32_t serverVersion);

protected:
    /**
     * Gives the word another type or a landmark. It is called for each word in text order: those before have their
     * final types, those after the lexer's. Parentheses have their partners.
     */
    virtual void classify(Word &word);

    /** True when one of the `starters`, outside of parentheses, begins a statement where it stands. */
    virtual bool beginsStatement(const Word &word) const;

    /** The first word after the last semicolon, or the last one that `beginsStatement`. */
    const Word &statementStart() const { return *firstWord; }

    /** The first word of the clause that has begun last in the parentheses around, SELECT included; 0 before any. */
    TokenType clause() const { return levels.back().clause; }

    /** True after a CASE without its END, in the parentheses around. */
    bool inCase() const { return levels.back().cases > 0; }

    /** Says that the CASEs there will not get their END. */
    void leaveCases() { levels.back().cases = 0; }

    /** True after INSERT, UPDATE and their like, in the parentheses around. */
    bool inDml() const { return levels.back().isDml; }

    /** In a change: true at ON CONFLICT and RETURNING, but not for `ON conflict = 1` and `SET returning = 1`. */
    bool continuesDml(const Word &word) const;

    int32_t version = 0;

private:
    /** What has begun in one pair of parentheses, or outside of all. */
    struct Level {
        TokenType clause = 0;
        uint32_t cases = 0;
        uint32_t openCalls = 0;  ///< unclosed calls like `EXTRACT(` whose FROM may still come
        bool isQuery = false;    ///< after a SELECT
        bool hasFrom = false;    ///< after the FROM clause of the last SELECT, or of the statement
        bool awaitsUnit = false; ///< after INTERVAL
        bool isDml = false;      ///< after INSERT, UPDATE and their like
    };

    void classifyBesidePeriod(Word &word);
    bool staysKeywordAfterPeriod(const Word &word) const;
    bool belongsToOpenCall(const Word &from) const;
    bool worksAsKeyword(const Word &word) const;
    int countMissingEnds(WordStream &words) const;
    void classifyEnd(Word &end);
    bool closesBlock(const Word &end) const;
    void markStatement(Word &word) const;
    bool beginsLineOfBlock(const Word &word, const Word &first) const;
    bool isListItem(const Word &word) const;
    void note(Word &word);
    void noteClause(const Word &word);

    std::vector<Level> levels;
    const Word *firstWord = nullptr;
    int missingEnds = 0;
};
