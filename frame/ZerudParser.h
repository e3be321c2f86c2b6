#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "AnswerRecords.h"
#include "ConnType.h"

class CodeScope;
class TokenList;
struct ParserState;

/**
 * Analyses the SQL text of one editor buffer while it is being typed.
 *
 * A host creates one object per buffer, sets the server's version, and then parses and asks in turn. Errors in the
 * SQL are never reported: whatever can be recognised is, and the questions are answered from that. Offsets count
 * characters (bytes) from the start of the parsed text. An object serves one thread at a time.
 *
 * A question that runs out of memory throws `std::bad_alloc`; earlier records stay, and the object works on.
 */
class ZERUD_API ZerudParser {
protected:
    /** The words of the last parse in text order, blanks and comments included; null when there was none. */
    virtual const TokenList *getTokenStream() const;

    /**
     * The word at the caret: the token there or, on a blank or another separator and right after a period, the nearest
     * one before it. Empty when there is none, never null; it stays until the next parse. `base` is the address that
     * the offset counts from, and `afterPeriod` tells whether a period stands before the caret's token.
     */
    virtual const char *findIdentInTokens(uint64_t offset, uint64_t base, bool &afterPeriod);

public:
    /** Makes an object for a server kind; null for kinds that are not parsed. The caller deletes it. */
    static ZerudParser *NewParser(ConnType kind);

    ZerudParser();
    virtual ~ZerudParser();
    ZerudParser(const ZerudParser &) = delete;
    ZerudParser &operator=(const ZerudParser &) = delete;

    /**
     * Every name that the statements of the text offer, sorted, each once; of a stored program or block, only what it
     * declares itself. The records live as those of `findPossibleIdents`.
     */
    virtual std::vector<PossibleIdent *> getPossibleIdents();

    /**
     * The names that fit at the caret. There are three ways to ask:
     * - No word, a null `text`: the word at or before the caret is taken. After `o.` that gives what o stands for, and
     *   in a FROM clause the table being typed. Variables come only where the text has no word.
     * - The empty word, "": all that is visible, from the innermost query outwards: tables, aliases, the columns of
     *   derived tables, variables.
     * - A word: what has this name, with the tables joined to it; when nothing has it, the tables of the nearest query.
     *   "*" gives the tables without their aliases.
     *
     * A name may come more than once. Where the text offers none, one record tells what may stand at the caret; before
     * the first statement the list is empty. The next question fills the same list anew. The records stay until the
     * next parse or `clearPossibleIdentsData`, which also empty the list.
     */
    virtual std::vector<PossibleIdent *> &findPossibleIdents(const char *text, uint32_t offset);
    virtual std::vector<PossibleIdent *> &findPossibleIdents(uint32_t offset);

    /** All parameters and variables in the stored program or block at the caret, wherever they are declared in it. */
    virtual std::vector<PossibleIdent *> &getPossibleVars(uint32_t offset);

    /**
     * The outline of the stored program or block at the caret, or null outside of one. It stays until
     * `clearOutlineData` or the object's end, also when another text is parsed.
     */
    virtual CompoundStmtIdent *getOutline(uint32_t offset);

    /** Sets the server's version, written as major * 10000 + minor * 100 + patch, and with it the word lists. */
    virtual void setVersion(int32_t version);

    /** The words that this server reserves, in upper case and sorted; empty until a version is set. */
    virtual const std::vector<const char *> &getReservedWords() const;

    /** PostgreSQL: reserved words that may still name a function. Empty for the others. */
    virtual const std::vector<const char *> &getReservedWordsForFunc() const;

    /** PostgreSQL: words that are not reserved and still cannot name a function. Empty for the others. */
    virtual const std::vector<const char *> &getNonReservedWordsNotForFunc() const;

    /** The statements of the routine bodies that stand in quotes; they stay with the object. */
    virtual std::vector<CodeScope *> getQuotedStringStmts() const;

    /** The tag of the dollar-quoted string being read, or null. Kept as a copy. */
    virtual void setDollarTag(const char *tag);
    virtual const char *getDollarTag() const;

    /**
     * Analyses `length` characters of `sql`. The text is not copied: it must stay as it is until the next parse or
     * the object's end. False means that the text holds no statement that the library knows; everything of the parse
     * before is gone then too. Throws `std::invalid_argument` when the text is nested too deeply for the stack, or when
     * memory runs out; the object works on after that.
     *
     * Ordinary statements need less than 64 KB of stack. The size of a stack that is not the thread's, such as a
     * coroutine's, is unknown: 128 KB are enough there for any text, and less nesting is accepted. Such a stack must
     * not be a part of the thread's own, as a local array is.
     *
     * For each character a parse needs about 100 bytes in typical scripts, 600 in short queries and rows of INSERT, and
     * 2,300 in the worst known case. The object holds that memory until it parses a shorter text or is deleted.
     */
    virtual bool parse(const char *sql, uint64_t length) = 0;

    /** The same for a text that ends with a NUL character. */
    virtual bool parse(const char *sql) = 0;

    /**
     * PostgreSQL and Snowflake: the same; without `setStart`, offsets go on counting from the start of the parse
     * before. The others do nothing and say true.
     */
    virtual bool parse(const char *sql, uint64_t length, bool setStart);

    /** PostgreSQL and Snowflake: analyses the body of a routine, given with its quotes. The others say true. */
    virtual bool quotedStringParse(const char *text, uint64_t size);

protected:
    /** Frees what the last parse left after. */
    virtual void beforeParse();

public:
    /** The statement that holds the offset, or null; it stays with the object. */
    CodeScope *findStmt(uint32_t offset) const;

    /** The statements of the last parse in text order; they stay with the object until the next one. */
    std::vector<CodeScope *> getStmts() const;

    /** Adds a statement that stays with the object; null is ignored. */
    void addStmt(CodeScope *stmt);

    ConnType getConnType() const;
    int32_t getVersion() const;

    /** The statement delimiter, ";" after each parse. Nothing reads it but the host; null is ignored. */
    void setDelimiter(const char *text);
    char *getDelimiter() const;

    /**
     * Resizes the buffer in which a host may place its text, and gives it; 0 frees it and gives null. Null for another
     * size means that there is no memory for it; the buffer then stays as it was. When this moves, cuts or frees
     * the parsed text, questions find nothing until the next parse; the records that were handed out stay.
     */
    char *allocSQLMemory(uint32_t size);

    /** Takes over a buffer from `malloc` as the SQL memory, without freeing the one before. */
    void setSQLMemory(char *memory);
    char *getSQLMemory() const;

    /** The address of the first character of the parsed text, from which offsets count. */
    void setStreamStartingPos(uint64_t position);
    uint64_t getStreamStartingPos() const;

    /** Counts the elements of the FROM clause being read; a longer one than 200 is cut there. */
    uint64_t getFromElementCount() const;
    bool isFromElementCountMax() const;
    void increaseFromElementCount();
    void resetFromElementCount();

    /** Frees the records of all answers so far, or only the given one, and empties the last answer's list of them. */
    void clearPossibleIdentsData();
    void clearPossibleIdentsData(PossibleIdent *record);

    /** Frees every outline handed out, and starts the numbers of unnamed blocks again at 0. */
    void clearOutlineData();

private:
    friend ParserState &stateOf(const ZerudParser &parser);

    std::unique_ptr<ParserState> data;
};
