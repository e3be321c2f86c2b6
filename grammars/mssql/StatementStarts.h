#pragma once

#include <vector>

#include "grammars/mssql/WordSets.h"
#include "grammars/support/Word.h"

namespace mssql {

/** True for a word that begins with an at sign: @a, @@ROWCOUNT. */
inline bool isVariable(const Word &word) {
    return word.text().substr(0, 1) == "@";
}

/** `first` must be CREATE or ALTER. Returns the word after it, or after CREATE OR ALTER, such as VIEW or PROC. */
const Word &definedKind(const Word &first);

/** True for a WITH that introduces CTEs: `WITH c AS (`, `WITH c (a) AS (` or `WITH XMLNAMESPACES (`. */
bool introducesCtes(const Word &with);

/** True for a BEGIN that opens a block, unlike BEGIN TRANSACTION and BEGIN DIALOG. */
bool opensBlock(const Word &word);

/**
 * Finds where statements begin, since SQL Server needs no semicolons between them. Each of the `starters` begins a
 * statement unless it continues the current one, like the SELECT of INSERT ... SELECT. To decide that, this class sees
 * every word in text order and tracks the kind of the current statement.
 */
class StatementStarts {
public:
    /** True if the word continues the current statement. It must be one of the `starters` or a WITH before CTEs. */
    bool continues(const Word &word) const;

    /** Updates the state with the next word of the text, which must have its final type. */
    void note(const Word &word);

    /** The latest keyword that says what the statement does, such as the SELECT of INSERT ... SELECT; 0 if none. */
    TokenType verb() const { return levels.back().verb; }

    bool inQueryOrDml() const { return verb() == KEY_SELECT || DmlKeywords.has(verb()); }

    /** True between the CREATE or ALTER of a stored program or view and its AS. */
    bool inHeader() const { return levels.back().inHeader; }

private:
    /** The state for one pair of parentheses, or for the text outside all parentheses. */
    struct Level {
        TokenType verb = 0;
        bool inHeader = false;
        bool inMerge = false;
        bool inPolicy = false;              ///< in CREATE or ALTER SECURITY POLICY
        const TokenSet *expected = nullptr; ///< the statement continues with one of these keywords

        bool expects(const Word &word) const { return expected != nullptr && word.isIn(*expected); }
    };

    bool continuesAnyStatement(const Word &word) const;
    bool continuesDefinition(const Word &word) const;
    bool isEvent(const Word &word) const;
    void noteOpeningParenthesis(const Word &open);
    void noteVerb(const Word &word);
    void noteDefinition(const Word &first);

    std::vector<Level> levels = {{}};

    /** In the header of a stored program and in the first statement of its body: the program's kind. Otherwise 0. */
    TokenType programKind = 0;
};

} // namespace mssql
