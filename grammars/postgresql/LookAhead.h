#pragma once

#include "grammars/common/CommonLookAhead.h"
#include "grammars/postgresql/Feature.h"
#include "grammars/postgresql/Landmarks.h"

namespace postgresql {

/** The predicates and skips that the rules of PostgreSQL.g use in addition to the common ones. */
class LookAhead final : public CommonLookAhead {
public:
    explicit LookAhead(pANTLR3_PARSER parser) : CommonLookAhead(parser, Words, Landmarks()) {}

    bool supports(Feature feature) const { return versionSupports(version(), feature); }

    // ---- definitions

    /** At CREATE, returns the keyword for the kind of object, after any options. Else 0. */
    TokenType created() const;

    /** True at the CREATE of a function that has a body, and a name that the server allows. */
    bool atProgram() const;

    /** True at the CREATE of any other routine whose body is BEGIN ATOMIC, and therefore contains semicolons. */
    bool atOtherRoutine() const;

    /** Skips from CREATE up to FUNCTION, and accepts a keyword such as LEFT as the function's name. */
    void skipToCreated();

    /** True at the name of a parameter, but not at the type of an unnamed one: `double precision`, `int[]`. */
    bool atParameterName() const;

    /** Skips a function's return type and the options after it, up to AS, LANGUAGE or the body. */
    void skipReturnType() override;

    /** Skips up to the string or the BEGIN of a routine's body. */
    void skipToBody();

    // ---- blocks

    /** A BEGIN with a transaction mode does not open a block: `BEGIN READ ONLY`. */
    bool beginsBlock(const Word &word) const override;

    bool atBlock() const;

    /** True at a DECLARE that begins a block, but not at the SQL statement `DECLARE c CURSOR FOR ...`. */
    bool atDeclareBlock();

    /**
     * If this declaration lacks its semicolon, marks where the next one begins: at a line with the same indentation
     * that starts with a name and a type.
     */
    void beginDeclaration() override;

    /** The label after END LOOP is part of the loop's range. The label after the END of a BEGIN block is not. */
    void skipEndLabel() override;

    /** Skips the rest of a label after its `<<`. */
    void skipLabel();

    /** True at the `<<` of a label before LOOP, WHILE or FOR. */
    bool atLoopLabel() const;

    // ---- queries

    /** If INTO is next, skips it and its targets: `INTO STRICT v, r.a`. */
    void skipInto();

    /** Skips the rest of a select item, including an INTO and its targets, up to the next item or clause. */
    void skipRestOfItem();

    // ---- DML statements

    /** At INSERT, UPDATE or DELETE, true if it can be the main statement of the WITH clause before it. */
    bool atDmlAfterWith() const;

    /** After INSERT, makes the VALUES after the table a keyword. */
    void findValues();

    /** After UPDATE, makes the SET after the table a keyword. */
    void findSet();

    /** In SET, skips to the `=` of an assignment. Skips all of `(a, b) = (1, 2)` if the server lacks that form. */
    void skipToValue();

    /** True at `WHERE CURRENT OF c`. */
    bool atCurrentOf() const;

private:
    bool endsDeclaration(const Word &word) const override;
    bool beginsBody(const Word &word) const;
    const Word *bodyAhead() const;

    /** Where the last search of `atDeclareBlock` stopped. Every DECLARE before that reuses it, to keep time linear. */
    const Word *endOfDeclarations = nullptr;
};

} // namespace postgresql
