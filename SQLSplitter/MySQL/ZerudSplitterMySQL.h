#pragma once

#include <vector>

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/MySQL/DelimiterDef.h"
#include "SQLSplitter/MySQL/MySQLStatement.h"

class ZerudSplitterMySQL final : public DialectSplitter<MySQLStatement> {
public:
    ZerudSplitterMySQL() : DialectSplitter(ConnMySQL) {}

    void addDelimiter(const char *text, uint64_t position) override;
    const char *currentDelimiter() const override;

    /** Whether the token starts with the client's command DELIMITER. The token then is its whole line. */
    bool checkdelimdef(pANTLR3_LEXER lexer);

    /** Whether the token starts with a delimiter that ends the statement. The token then is the delimiter. */
    bool checkdelim(pANTLR3_LEXER lexer);

    /** Hands the word that the token starts to the statement. It ends where a delimiter starts: END$$. */
    void checkKeyword(pANTLR3_LEXER lexer);

    /** Hands the token, a hyphen, to the statement. A row of hyphens counts as its last one, which may be in a comment.
     */
    void checkHyphen(pANTLR3_LEXER lexer);

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;
    size_t firstAffected(const char *text, uint64_t position) const override;

    /** The delimiter in force. */
    DelimiterDef &delimiter() { return delimiters.back(); }

    /** In the order of the script. The first one, a semicolon, always stays. */
    std::vector<DelimiterDef> delimiters = {DelimiterDef(";", 0)};
};

/** Whether the token, a hyphen, starts a comment: with a second one and a blank. `a--1` has none. */
inline bool startsDashComment(pANTLR3_LEXER lexer) {
    std::string_view ahead = textAhead(lexer);
    return ahead.substr(0, 1) == "-" && startsWithBlank(ahead.substr(1));
}

#define QUARNSPLITTER splitterOf<ZerudSplitterMySQL>(LEXER)
