#pragma once

#include <cstdint>

#include "grammars/oracle/WordSets.h"

namespace oracle {

/**
 * Tracks the open PL/SQL blocks while the lexer runs, because inside PL/SQL the words of client commands are ordinary
 * names. In case of doubt a block stays open until the next slash line or CREATE.
 *
 * The object is part of the lexer's context, which ANTLR fills with zeros without calling a constructor.
 */
class OpenBlocks {
public:
    bool isEmpty() const { return depth == 0; }

    /** Processes a word. `keyword` is 0 if it spells none; `nextKeyword` is needed only after CREATE and END. */
    void addWord(TokenType keyword, TokenType nextKeyword, bool startsLine);

    /** Processes a semicolon. */
    void endStatement() { place = Place::Start; }

private:
    /** The position of the next word within its statement or declaration. */
    enum class Place : uint8_t {
        Start,         ///< at the first word
        Options,       ///< after CREATE and any of its options
        Header,        ///< in the header of a program, package or type body, which ends at IS or AS
        TriggerHeader, ///< in the header of a trigger, which AS does not end: `REFERENCING NEW AS n`
        Elsewhere
    };

    /** The section that a block starts with. */
    enum class Section { Declarations, Statements };

    void open(Section first);
    void begin();
    void close();

    Place place;
    uint32_t depth;

    /** One bit for each open block, with the innermost block in the lowest bit. It is set until the block's BEGIN. */
    uint64_t inDeclarations;
};

} // namespace oracle
