#pragma once

#include <optional>
#include <string>

#include "frame/Opener.h"
#include "frame/dialects/CopiedTokens.h"
#include "frame/dialects/DialectParser.h"
#include "frame/runtime/Arena.h"

/**
 * The parser object of a dialect in which routine bodies are string literals, in dollar quotes or single quotes.
 *
 * The walker passes each such literal to `quotedStringParse`. A nested parser object of the same dialect parses the
 * bodies one after another, in place. The model that it builds moves to this object, and the body's tokens replace the
 * literal in the token list. Completion can therefore treat a body like any other text.
 */
class QuotedBodyParser : public DialectParser {
public:
    void setDollarTag(const char *tag) override;
    const char *getDollarTag() const override;

    bool parse(const char *sql, uint64_t length) override;
    bool parse(const char *sql, uint64_t length, bool setStart) override;
    using DialectParser::parse;

    /**
     * Returns false if the body contains no statement, or is already nested in `Quotes::MaxLevels` other bodies. A
     * body without a closing delimiter extends to the end of `text`; without an opening delimiter, it is all of `text`.
     */
    bool quotedStringParse(const char *text, uint64_t size) override;

    /**
     * Returns the statements of the last body. They are unattached objects, so the next parse frees them unless an
     * `Owned` takes them first.
     */
    std::vector<CodeScope *> getQuotedStringStmts() const override { return bodyStmts; }

protected:
    /** If `findOpener` is null, `quotedStringParse` always returns false. */
    QuotedBodyParser(ConnType kind, const WordTable &words, std::unique_ptr<ParseDriver> driver,
                     FindOpener findOpener = nullptr);

    const TokenList *getTokenStream() const override;
    void beforeParse() override;
    void afterRun() override;
    void trimMemory() override;

private:
    /** The parts of a string literal. A missing opener or closer is empty. */
    struct Literal {
        Quoting quoting;
        std::string_view opener, body, closer;
    };

    Literal splitLiteral(std::string_view text);
    void parseBody(const Literal &literal);

    /** Moves the statements and tokens of the nested parser to this object. */
    void takeBody(const Literal &literal);

    const FindOpener findOpener;
    std::optional<std::string> dollarTag;

    /** The number of quoted bodies that enclose this object's text. */
    unsigned level = 0;

    Arena cutterArena;
    std::unique_ptr<QuotedBodyParser> nestedParser;
    bool usedNestedParser = false; ///< since the last `trimMemory`
    std::vector<CodeScope *> bodyStmts;

    /** During a parse, the tokens of the bodies; after it, all tokens. Empty if the text has no quoted body. */
    CopiedTokens tokens;
};
