#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

/**
 * Follows the body of a stored program, to know which blocks are open.
 *
 * Blocks open and close where a statement of the body may start. So a CASE in an expression, the function IF and a
 * column called begin count for nothing. A body that is being typed lacks a semicolon or an END here and there: an END
 * closes the blocks inside its own too, and is found behind an unfinished statement when it looks like one.
 */
class ProgramBody {
public:
    /** Takes a word with which a statement may start. False, and nothing changes, when it opens no block. */
    bool opensBlock(std::string_view word);

    /** Takes the next word. `before` is the script up to it. */
    void takeWord(std::string_view word, std::string_view before);

    /** Takes a character that belongs to no word or comment, or a whole quote by its first character. */
    void takeSymbol(char symbol);

    /** Takes a semicolon; true when a block is open, and the semicolon ends nothing but a statement there. */
    bool holdsSemicolon();

    /** Whether the block that is the body has ended. */
    bool isClosed() const { return blocks.empty() && opening == nullptr; }

private:
    enum Block : uint8_t { Begin, Loop, Repeat, While, If, Case, NoBlock };

    /** A word at the start of a statement in which other statements follow behind `statementsBehind`. */
    struct Opening {
        std::string_view word, statementsBehind;
        Block block;
    };
    static const Opening Openings[9];

    void startStatement();
    void takeWordBehindEnd(std::string_view word, std::string_view before);
    void takeInnerWord(std::string_view word, std::string_view before);
    void takeInnerEnd(std::string_view before);
    void closeUpTo(Block block);

    std::vector<Block> blocks;
    std::array<size_t, NoBlock> open{}; ///< the number of blocks of each kind

    // The statement of the body that is being read:
    enum {
        AtStart,
        BehindFirstWord, ///< which may be a label
        InStatement,
        BehindEnd,
        BehindInnerEnd, ///< in the statement, which seems to lack its semicolon
        BehindEndName   ///< in the statement, and most likely a name
    } place = AtStart;
    const Opening *opening = nullptr;
    bool inHandlerHead = false; ///< the statement of the handler starts at some word
    size_t cases = 0;           ///< CASE expressions that are open
    ptrdiff_t indentation = -1; ///< -1 when it is not the first one of its line
    std::string_view last;      ///< word; AND stands for any operator, an empty word for the end of a value
};

/** Whether the word starts a statement in which the words that open blocks have another meaning. */
bool startsPlainStatement(std::string_view word);
