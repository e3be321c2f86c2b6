#pragma once

#include <string_view>
#include <vector>

/**
 * Follows the words of a statement, to know whether it is a PL/SQL unit, and where that is complete.
 *
 * A unit starts where a statement does: after the last one, or after lines that command the client. Below a statement
 * that lacks its semicolon it goes with that one. It ends with a line of its own, a slash or a full stop. Without one,
 * it ends with the semicolon that completes it.
 */
class ProgramUnit {
public:
    enum Kind {
        Empty,
        SQL,
        Block,
        Created,  ///< a unit that is stored
        SpareEnd, ///< an END that closes nothing
        Other     ///< commands to the client, or a piece of a unit
    };

    /** What the statement is, as far as it is read. */
    Kind kind() const { return knownKind; }

    /** Whether the word starts a line of plain text, which the client passes over or prints. */
    bool startsRemark(std::string_view word) const;

    /** Takes the next word. `before` and `ahead` are the texts around it. */
    void checkKeyword(std::string_view before, std::string_view word, std::string_view ahead) {
        if (keywordState == InQuery)
            checkQueryWord(before, word, ahead);
        else
            followWord(word);
        previous = word;
    }

    /** Takes the next sign; of what is quoted that is the quote. */
    void checkSign(std::string_view sign) {
        bracketDepth += (sign == "(") - (sign == ")");
        previous = sign;
    }

    /** Takes a label, which only a block may have. */
    void checkLabel();

    /** Takes a line break, which ends a command to the client unless a bracket is open. */
    void checkLineEnd();

    /** Takes a semicolon; true when the statement goes on after it. */
    bool holdsDelimiter(std::string_view ahead);

    /** Whether the semicolon that ends the statement belongs to it. */
    bool keepsSemicolon() const { return keywordState == InDefinition || keywordState == InUnit; }

    /** Whether nothing is open, so that a slash is no division. */
    bool isOver() const { return keywordState == Start && knownKind != Other; }

    /** Whether it may be in another language, where a quote has another meaning. */
    bool isForeign() const { return keywordState == UntilSlash; }

private:
    /** What is open in a unit. Nothing needs to be known of IF and LOOP: their END says what it closes. */
    enum Level { Declarations, Statements, CaseExpression };

    void followWord(std::string_view word);
    void checkStart(std::string_view word);
    void checkQueryWord(std::string_view before, std::string_view word, std::string_view ahead);
    void checkKind(std::string_view word);
    void checkUnitWord(std::string_view word);

    /** Takes the END before the word, or before a semicolon; true when the word belongs to it. */
    bool close(std::string_view word);

    enum {
        Start,
        InCommand, ///< to the client, up to the end of the line
        InQuery,   ///< or in any other statement without a program
        AfterCreate,
        AfterType,
        AfterWith,
        InDefinition, ///< of a type or a library: complete with its first semicolon
        InUnit,
        UntilSlash ///< in Java or JavaScript, or in a query with functions of its own
    } keywordState = Start;
    Kind knownKind = Empty;
    std::string_view previous; ///< the last word or sign
    int bracketDepth = 0;
    bool afterHeader = false; ///< a subprogram has its name, and not yet the IS or AS before its body
    bool afterEnd = false;
    std::vector<Level> blockStack;
};
