#pragma once

#include <string_view>
#include <vector>

/**
 * Tracks the tokens of a statement to decide whether it is a PL/SQL unit, and where that unit is complete.
 *
 * A unit can start wherever a statement can: after the previous statement, or after lines with client commands. A unit
 * that follows a statement with a missing semicolon becomes part of that statement. A unit ends at a slash line, which
 * is a line that contains only a slash or a period. If no slash line follows, the unit ends with the semicolon that
 * completes it.
 */
class ProgramUnit {
public:
    enum Kind {
        Empty,
        SQL,
        Block,
        StoredUnit,   ///< the CREATE statement of a unit
        UnmatchedEnd, ///< an END that closes nothing
        Other         ///< client commands, or a fragment of a unit
    };

    /** The kind of the statement, judging by the text read so far. */
    Kind kind() const { return knownKind; }

    /** Whether the word is a client command such as REM or PROMPT, after which the rest of the line is free text. */
    bool startsRemark(std::string_view word) const;

    /** Processes the next word. `before` is the text before the word, and `ahead` is the text after it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
        if (keywordState == InQuery)
            checkQueryWord(before, word, ahead);
        else
            trackWord(word);
        previous = word;
    }

    /** Processes an operator or punctuation character. A quoted token is represented by its opening quote. */
    void checkPunctuation(std::string_view punctuation) {
        bracketDepth += (punctuation == "(") - (punctuation == ")");
        previous = punctuation;
    }

    /** Processes a `<<label>>`. A statement that starts with a label is a block. */
    void checkLabel();

    /** Processes a line break, given the text after it. Returns true if it ends the statement: an EXEC command. */
    bool endsAtLineBreak(std::string_view ahead);

    /** Processes a semicolon, given the text after it. Returns true if the statement continues. */
    bool continuesAfterDelimiter(std::string_view ahead);

    /** Whether the terminating semicolon is part of the statement. */
    bool keepsSemicolon() const {
        return keywordState == InDefinition || keywordState == InUnit || keywordState == InExecBlock;
    }

    /** Whether the statement is empty or complete, so that a slash cannot be a division operator. */
    bool isEmptyOrComplete() const { return keywordState == Start && knownKind != Other; }

    /** Whether the statement may contain Java or JavaScript, in which quotes do not follow the rules of SQL. */
    bool mayBeOtherLanguage() const { return keywordState == UntilSlash; }

private:
    /** A construct that is open in a unit. IF and LOOP are not tracked, because their END names what it closes. */
    enum Level { Declarations, Statements, CaseExpression };

    bool inExec() const { return keywordState == InExec || keywordState == InExecBlock; }

    void trackWord(std::string_view word);
    void checkStart(std::string_view word);
    void checkQueryWord(std::string_view before, std::string_view word, std::string_view ahead);
    void checkKind(std::string_view word);
    void checkUnitWord(std::string_view word);

    /**
     * Processes the END that precedes `word`, which is empty at a semicolon. Returns true if the word belongs to the
     * END, as in END IF.
     */
    bool close(std::string_view word);

    enum {
        Start,
        InCommand,   ///< in a client command, which ends with its line
        InExec,      ///< in the client command EXEC, which runs the rest of its line as one block
        InExecBlock, ///< the same, after a semicolon in that line: EXEC a; b;
        InQuery,     ///< in a query or any other SQL statement that is not a unit
        AfterCreate,
        AfterType,
        AfterWith,
        InDefinition, ///< in CREATE TYPE or CREATE LIBRARY, which is complete at its first semicolon
        InUnit,
        UntilSlash ///< in Java or JavaScript source, or in a query that has WITH FUNCTION or WITH PROCEDURE
    } keywordState = Start;
    Kind knownKind = Empty;
    std::string_view previous; ///< the previous token
    int bracketDepth = 0;
    bool inHeader = false; ///< in the header of a subprogram, package or type body, before its IS or AS
    bool afterEnd = false;
    std::vector<Level> blockStack;
};
