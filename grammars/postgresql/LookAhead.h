#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/postgresql/Landmarks.h"

namespace postgresql {

/** What the rules of PostgreSQL.g ask about the next words, beside the common questions. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    // ---- definitions

    /** At CREATE: the keyword of what it makes, whatever options stand before that. */
    TokenType created() const;

    /** True at the CREATE of a function that has a body, and a name that the server allows. */
    bool atProgram() const;

    /** True at the CREATE of any other routine whose body is BEGIN ATOMIC, and so holds semicolons. */
    bool atOtherRoutine() const;

    /** After CREATE: skips up to FUNCTION, whose name may be a word like LEFT. */
    void skipToCreated();

    /** True at the name of a parameter, and not at the type of one that has none: double precision, int[]. */
    bool atParameterName() const;

    /** Skips the type that a function returns, with the options up to AS, LANGUAGE or the body. */
    void skipReturnType() override;

    /** Skips up to the string or the BEGIN of a routine's body. */
    void skipToBody();

    // ---- blocks

    /** Not a BEGIN with the mode of a transaction: BEGIN READ ONLY. */
    bool beginsBlock(const Word &word) const override;

    bool atBlock() const;

    /** True at a DECLARE that begins a block, and not at the statement that opens a cursor. */
    bool atDeclareBlock();

    /** A name and a type right below the name of a declaration begin the next one, although a semicolon is missing. */
    void beginDeclaration() override;

    /** The label after its END belongs to a loop, but not to a block. */
    void skipEndLabel() override;

    /** After <<: skips the rest of the label. */
    void skipLabel();

    /** True at the << of a label before LOOP, WHILE or FOR. */
    bool atLoopLabel() const;

    // ---- queries

    /** At INTO: skips it with its targets, `INTO STRICT v, r.a`. */
    void skipInto();

    /** After a select item: skips up to the next item or clause, over an INTO too. */
    void skipRestOfItem();

    // ---- changes of data

    /** True at the INSERT, UPDATE or DELETE that a WITH stands before. */
    bool atDmlAfterWith() const;

    /** After INSERT or UPDATE: lets the VALUES or the SET after the table be a keyword. */
    void findValues();
    void findSet();

    /** In SET: skips the columns before the equals sign; and the value too when the server knows no list of them. */
    void skipToValue();

    /** True at WHERE CURRENT OF c. */
    bool atCurrentOf() const;

private:
    bool endsDeclaration(const Word &word) const override;
    bool beginsBody(const Word &word) const;
    const Word *bodyAhead() const;

    /** The declarations that were looked at last end here. Those before it need no second look. */
    const Word *endOfDeclarations = nullptr;
};

} // namespace postgresql
