#pragma once

#include <string>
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

    /** Hands the word just matched to the statement. It ends where a delimiter starts: END$$. */
    void checkKeyword(pANTLR3_LEXER lexer);

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;

    std::string_view delimiter() const {
        return delimiters.empty() ? std::string_view(";") : std::string_view(delimiters.back().text);
    }

    /** What ends the statements from a place of the script on. */
    struct DelimiterDef {
        std::string text;
        uint64_t position;
    };
    std::vector<DelimiterDef> delimiters;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterMySQL>(LEXER)
