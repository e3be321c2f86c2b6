#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/MySQL/MySQLStatement.h"

class ZerudSplitterMySQL final : public DialectSplitter<MySQLStatement> {
public:
    ZerudSplitterMySQL() : DialectSplitter(ConnMySQL) {}

    void addDelimiter(const char *text, uint64_t position) override;
    const char *currentDelimiter() const override;

    /** Whether the word just matched is the client's command DELIMITER. The token then is its whole line. */
    bool takesCommand(pANTLR3_LEXER lexer);

    /** Whether the token starts with a delimiter that ends the statement. The token then is the delimiter. */
    bool takesDelimiter(pANTLR3_LEXER lexer);

    /** Hands the word just matched to the statement. */
    void takeWord(pANTLR3_LEXER lexer);

    /** Hands the character just matched to the statement, or skips the comment that it starts. */
    void takeSymbol(pANTLR3_LEXER lexer);

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;

    /** What ends the statements from a place of the script on. */
    struct Delimiter {
        std::string text;
        uint64_t position;
    };
    std::vector<Delimiter> delimiters;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterMySQL>(LEXER)
