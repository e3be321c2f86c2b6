#pragma once

#include <string_view>
#include <vector>

/**
 * Follows the words of a statement, to know whether it is a PL/SQL unit, and where that is complete.
 *
 * A unit starts where a statement does: behind the last one, or behind lines that command the client. It ends with a
 * line of its own, a slash or a full stop. Without one, it ends with the semicolon that completes it.
 */
class ProgramUnit {
public:
    /** Whether the word starts a line of plain text, which the client passes over or prints. */
    bool startsRemark(std::string_view word) const;

    /** Takes the next word. */
    void checkKeyword(std::string_view word);

    /** Takes a line break, which ends a command to the client. */
    void checkLineEnd();

    /** Takes a semicolon; true when the statement goes on behind it. */
    bool holdsDelimiter(std::string_view ahead);

    /** Whether the semicolon that ends the statement belongs to it. */
    bool keepsSemicolon() const { return keywordState == InDefinition || keywordState == InUnit; }

    /** Whether nothing is open, so that a slash is no division. */
    bool isOver() const { return keywordState == Start; }

    /** Whether it may be in another language, where a quote has another meaning. */
    bool isForeign() const { return keywordState == UntilSlash; }

private:
    /** What is open in a unit. Nothing needs to be known of IF and LOOP: their END says what it closes. */
    enum Level { Declarations, Statements, CaseExpression };

    void checkStart(std::string_view word);
    void checkKind(std::string_view word);
    void checkUnitWord(std::string_view word);

    /** Takes the END before the word, or before a semicolon; true when the word belongs to it. */
    bool close(std::string_view word);

    enum {
        Start,
        InCommand,    ///< to the client, up to the end of the line
        InQuery,      ///< or in a change or a definition without a program
        InPrivileges, ///< or in an ALTER, where CREATE PROCEDURE names a privilege too
        AfterCreate,
        AfterType,
        AfterWith,
        InDefinition, ///< of a type or a library: complete with its first semicolon
        InUnit,
        UntilSlash ///< in Java or JavaScript, or in a query with functions of its own
    } keywordState = Start;
    bool behindHeader = false; ///< a subprogram has its name, and not yet the IS or AS before its body
    bool behindEnd = false;
    std::vector<Level> blockStack;
};
