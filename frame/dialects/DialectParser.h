#pragma once

#include <memory>

#include "frame/ParseDriver.h"
#include "frame/ReservedWords.h"
#include "frame/ZerudParser.h"

/** The base class of every dialect's parser object. It stores the reserved words and runs the parse driver. */
class DialectParser : public ZerudParser {
public:
    ~DialectParser() override;

    void setVersion(int32_t version) override;
    const std::vector<const char *> &getReservedWords() const override { return reservedWords; }

    bool parse(const char *sql, uint64_t length) override;
    bool parse(const char *sql) override;
    using ZerudParser::parse;

protected:
    /** `driver` must not be null. */
    DialectParser(ConnType kind, const WordTable &words, std::unique_ptr<ParseDriver> driver);

    const TokenList *getTokenStream() const override;
    void beforeParse() override;

    /** Implements `parse`. If `setStart` is false, offsets continue to count from the start of the previous text. */
    bool analyse(const char *sql, uint64_t length, bool setStart);

    /**
     * Runs the driver; call `beforeParse` first. Unlike `analyse`, it does no cleanup: it keeps the tokens even if they
     * form no statement, and after an exception it keeps whatever was built so far.
     */
    bool runDriver(std::string_view sql, bool setStart, const char *stackLimit);

    /** True while the driver is running. */
    bool isRunning() const { return running; }

    /** Called after the driver has finished without an exception. */
    virtual void afterRun() {}

    /** Releases the memory that no parse has used since the previous call. */
    virtual void trimMemory();

private:
    /** Discards the recognizers, tokens and tree of the last parse. */
    void freeParseObjects();

    const WordTable words;
    std::vector<const char *> reservedWords;
    std::unique_ptr<ParseDriver> driver;
    bool running = false;
};
