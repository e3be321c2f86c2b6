#pragma once

#include <optional>
#include <string>

#include "frame/Opener.h"
#include "frame/dialects/CopiedTokens.h"
#include "frame/dialects/DialectParser.h"
#include "frame/runtime/Arena.h"

/**
 * The parser object of a dialect that writes the bodies of its routines as strings, in dollar quotes or plain ones.
 *
 * Its walker hands each such string to `quotedStringParse`. One nested object of the same dialect reads them in turn,
 * where they lie. What it builds moves to this object, and the words of the body take the place of the string among
 * those of the text: to the queries a body is like any other text.
 */
class QuotedBodyParser : public DialectParser {
public:
    void setDollarTag(const char *tag) override;
    const char *getDollarTag() const override;

    bool parse(const char *sql, uint64_t length) override;
    bool parse(const char *sql, uint64_t length, bool setStart) override;
    using DialectParser::parse;

    /**
     * False when the body holds no statement, or stands in `Quotes::MostLevels` other bodies. Without its closer it
     * reaches to the end of `text`, and without an opener it is all of that.
     */
    bool quotedStringParse(const char *text, uint64_t size) override;

    /** Those of the last body. They lie in the unattached: they stay until the next parse, unless somebody takes them.
     */
    std::vector<CodeScope *> getQuotedStringStmts() const override { return bodyStmts; }

protected:
    /** `findOpener` is null, like `driver`, as long as the dialect has no grammar. */
    QuotedBodyParser(ConnType kind, const WordTable &words, std::unique_ptr<ParseDriver> driver,
                     FindOpener findOpener = nullptr);

    const TokenList *getTokenStream() const override;
    void beforeParse() override;
    void afterRun() override;
    void trimMemory() override;

private:
    /** A string, cut into its parts. Opener and closer are empty when they are missing. */
    struct Literal {
        Quoting quoting;
        std::string_view opener, body, closer;
    };

    Literal cut(std::string_view text);
    void parseBody(const Literal &literal);

    /** Moves what the nested object has built to this one. */
    void takeBody(const Literal &literal);

    const FindOpener findOpener;
    std::optional<std::string> dollarTag;

    /** In how many bodies the texts of this object stand. */
    unsigned level = 0;

    Arena cutterArena;
    std::unique_ptr<QuotedBodyParser> nestedParser;
    bool usedNestedParser = false; ///< since the memory was trimmed
    std::vector<CodeScope *> bodyStmts;

    /** During a parse the words of its bodies, afterwards all words. Empty for a text without bodies. */
    CopiedTokens tokens;
};
