#pragma once

#include <memory>

#include "frame/ParseDriver.h"
#include "frame/ReservedWords.h"
#include "frame/ZerudParser.h"

/** What the parser objects of all dialects do alike: keep the server's words, and run the recognizers on a text. */
class DialectParser : public ZerudParser {
public:
    ~DialectParser() override;

    void setVersion(int32_t version) override;
    const std::vector<const char *> &getReservedWords() const override { return reservedWords; }

    bool parse(const char *sql, uint64_t length) override;
    bool parse(const char *sql) override;
    using ZerudParser::parse;

protected:
    /** `driver` is null as long as the dialect has no grammar. */
    DialectParser(ConnType kind, const WordTable &words, std::unique_ptr<ParseDriver> driver);

    const TokenList *getTokenStream() const override;
    void beforeParse() override;

    /** Parses as `parse` does; without `setStart`, offsets go on counting from the start of the parse before. */
    bool analyse(const char *sql, uint64_t length, bool setStart);

    /**
     * The heart of `analyse`, after `beforeParse`. It cleans nothing up: the words stay also when they make no
     * statement, and so does what was built before an exception.
     */
    bool runDriver(std::string_view sql, bool setStart, const char *stackLimit);

    /** True while the recognizers run. */
    bool isRunning() const { return running; }

    /** Called when the recognizers have come to their end. */
    virtual void afterRun() {}

    /** Gives back the memory that no parse has needed since the call before. */
    virtual void trimMemory();

private:
    /** Ends the recognizers of the last parse, with their tokens and their tree. */
    void freeParseObjects();

    const WordTable words;
    std::vector<const char *> reservedWords;
    std::unique_ptr<ParseDriver> driver;
    bool running = false;
};
