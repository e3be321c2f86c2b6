#pragma once

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/SQLite/TriggerBody.h"

/** Each line is one command, except that a CREATE TRIGGER can span several lines. */
class ZerudSplitterRedis final : public DialectSplitter<TriggerBody> {
public:
    ZerudSplitterRedis() : DialectSplitter(ConnRedis) {}

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterRedis>(LEXER)
