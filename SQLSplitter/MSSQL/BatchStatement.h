#pragma once

#include <string_view>

#include "frame/text/ArgumentSemicolons.h"

/**
 * Tracks the tokens of a T-SQL statement to decide which semicolon ends it.
 *
 * A statement continues after a semicolon that is inside a block or is followed by ELSE. A statement that defines a
 * stored program, or contains a GOTO or a label, extends to the end of its batch, because the server must receive that
 * text in one piece.
 */
class BatchStatement {
public:
    /** Processes the next word. `before` is the text before the word, and `ahead` is the text after it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead);

    /** Processes a string literal, given the text after it. */
    void checkString(std::string_view ahead) { arguments.checkString(ahead); }

    /** These process an opening and a closing parenthesis. */
    void open() { arguments.open(); }
    void close() { arguments.close(); }

    /** Whether no word has been read yet. In that case `:` or `!` starts a client command: `:setvar owner dbo`. */
    bool isBeforeStart() const { return keywordState == Start; }

    /** Processes a semicolon, given the text after it. Returns true if the statement continues. */
    bool continuesAfterDelimiter(std::string_view ahead);

    /** Whether the terminating semicolon is part of the statement. The server rejects a MERGE without one. */
    bool keepsSemicolon() const { return inMerge; }

private:
    bool isLabel(std::string_view before, std::string_view ahead) const;
    bool endClosesBlock(std::string_view ahead) const;

    /** In GENERATED ALWAYS AS ROW END, the third word after ALWAYS is an END that does not close a block. */
    static constexpr unsigned WordsToRowEnd = 3;

    enum { Start, AfterCreate, Inside } keywordState = Start;
    bool inBatchBody = false;
    bool inMerge = false;
    unsigned openBlocks = 0;
    unsigned openCases = 0;
    unsigned wordsAfterAlways = WordsToRowEnd; ///< initialised so that the first word is already beyond that END
    ArgumentSemicolons arguments;
};
