#pragma once

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/SQLite/TriggerBody.h"

class ZerudSplitterSQLite final : public DialectSplitter<TriggerBody> {
public:
    ZerudSplitterSQLite() : DialectSplitter(ConnSQLite) {}

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterSQLite>(LEXER)
