#pragma once

#include <cstdint>

#include "grammars/oracle/WordSets.h"

namespace oracle {

/**
 * Follows the words in the lexer to tell whether they stand in PL/SQL, where the client's commands are names. In doubt
 * a block stays open, up to the next slash line or CREATE. It lies in the lexer, and starts as zeros.
 */
class OpenBlocks {
public:
    bool isEmpty() const { return depth == 0; }

    /** Takes the next word: the keyword that it spells, or 0, and that of the word after it if it is CREATE or END. */
    void follow(TokenType keyword, TokenType nextKeyword, bool startsLine);

    /** Takes a semicolon. */
    void endStatement() { place = Place::Start; }

private:
    /** Where in its statement or declaration the next word stands. */
    enum class Place : uint8_t {
        Start,         ///< it is the first
        Options,       ///< after CREATE and its options
        Header,        ///< in that of a program, a package or a type's body, which IS or AS ends
        TriggerHeader, ///< in that of a trigger, where AS may name a row
        Elsewhere
    };

    void open(bool withDeclarations);
    void begin();
    void close();

    Place place;
    uint32_t depth;

    /** A bit for each open block, the lowest for the innermost: set while its BEGIN is still to come. */
    uint64_t inDeclarations;
};

} // namespace oracle
