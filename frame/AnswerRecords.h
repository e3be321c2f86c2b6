#pragma once

#include <cstdint>
#include <vector>

/**
 * One name that fits at the caret. The parser object owns the record and its texts.
 * A text is null when the record has none; it is never empty.
 */
struct PossibleIdent {
    /** What the record names. */
    enum Kind {
        Nothing = 0,        ///< no name is known; only `context` says what may stand at the caret
        FromElement = 1,    ///< in a FROM clause: how the query refers to the table there, or the word being typed
        Column = 2,         ///< a column of a derived table, or an alias of the select list
        Table = 4,          ///< a table, whose columns the host knows
        Unresolved = 5,     ///< a word before a period or in a FROM clause that the text does not resolve
        Alias = 8,          ///< the alias of a table or of a derived table
        Variable = 16,      ///< a declared variable or a parameter
        TableFunction = 128 ///< a function that stands for a table (SQL Server)
    };

    /** Where the caret stands. */
    enum Context {
        TypedTable = 1, ///< in a FROM clause, at a name that may still be typed
        Expression = 2, ///< where an expression stands: select list, conditions, after a period
        FromClause = 4  ///< in a FROM clause, outside of join conditions: where a table may stand
    };

    const char *qualifier = nullptr; ///< what stands before the name, `s` in `s.t`
    const char *name = nullptr;
    const char *alias = nullptr; ///< the alias through which the name was found
    int32_t kind = Column;
    int32_t context = Expression;
};

/** A parameter or variable in an outline. Texts as in `PossibleIdent`. */
struct VariableIdent {
    const char *qualifier = nullptr;
    const char *name = nullptr;
    const char *typeText = nullptr; ///< the data type as written, with a default value; for `a, b INT` only `b` has it
    int32_t kind = PossibleIdent::Variable;
    int64_t position = 0; ///< offset of the first character of its name
};

/**
 * The outline of a stored program or block, with everything inside it. Texts as in `PossibleIdent`.
 * All offsets count from the first character of the parsed text.
 */
struct CompoundStmtIdent {
    enum Kind {
        Program = 0,
        Empty = 2, ///< nothing was outlined
        Block = 32,
        Procedure = 64,
        Function = 128,
        Package = 256,
        Type = 512,
        Trigger = 1024
    };

    const char *qualifier = nullptr;
    const char *name = nullptr;     ///< the program's name; a block inside gets a made-up one
    const char *typeText = nullptr; ///< what a function returns, as written
    int32_t kind = Empty;
    int64_t position = 0;  ///< the first character: of the name for a program, else of the block
    int64_t end = 0;       ///< the last character
    int64_t bodyStart = 0; ///< the body of a block that declares before it begins, else 0
    int64_t bodyEnd = 0;

    /** The four lists are never null in an outline; `getVectorSize` and `getVectorItem` read them too. */
    std::vector<VariableIdent *> *parameters = nullptr;
    std::vector<VariableIdent *> *variables = nullptr;
    std::vector<CompoundStmtIdent *> *programs = nullptr; ///< stored programs among the declarations
    std::vector<CompoundStmtIdent *> *blocks = nullptr;   ///< blocks and programs among the statements
};
