#pragma once

#include <vector>

#include "grammars/mssql/WordSets.h"
#include "grammars/support/Word.h"

namespace mssql {

/** At CREATE, ALTER or CREATE OR ALTER: the word that says what is defined. At any other word, that word. */
const Word &definedBy(const Word &first);

/** True at `WITH c AS (`, `WITH c (a) AS (` and `WITH XMLNAMESPACES (`. */
bool namesQueries(const Word &with);

/** True at a BEGIN that opens a block: not at BEGIN TRANSACTION and BEGIN DIALOG. */
bool opensBlock(const Word &word);

/**
 * Tells where a statement begins in a text that needs no semicolons: at each of the `starters`, unless that word
 * belongs to the statement before it. To know that, it follows the words of the text in their order.
 */
class StatementStarts {
public:
    /** True when the word, one of the `starters` or a WITH that `namesQueries`, belongs to the statement so far. */
    bool continues(const Word &word) const;

    /** Takes the next word of the text, with its final type. */
    void note(const Word &word);

    /** The last word so far that says what the statement does: the SELECT of INSERT ... SELECT. 0 before any. */
    TokenType verb() const { return levels.back().verb; }

    /** True between the CREATE of a program or view and its AS. */
    bool inHeader() const { return levels.back().inHeader; }

private:
    /** The statement in one pair of parentheses, or outside of all. */
    struct Level {
        TokenType verb = 0;
        bool inHeader = false;
        bool inMerge = false;
        bool inPolicy = false;         ///< in CREATE or ALTER SECURITY POLICY
        const TokenSet *due = nullptr; ///< one of these words is still to come
    };

    bool continuesAnyStatement(const Word &word) const;
    bool continuesDefinition(const Word &word) const;
    bool isEvent(const Word &word) const;
    void noteVerb(const Word &word);

    std::vector<Level> levels = {{}};
    TokenType lastDefined = 0; ///< what the statement before this one is the header of
};

} // namespace mssql
