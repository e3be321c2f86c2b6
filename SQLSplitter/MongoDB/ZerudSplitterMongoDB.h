#pragma once

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/MongoDB/ShellStatement.h"

class ZerudSplitterMongoDB final : public DialectSplitter<ShellStatement> {
public:
    ZerudSplitterMongoDB() : DialectSplitter(ConnMongoDB) {}

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;
    size_t firstAffected(const char *text, uint64_t position) const override;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterMongoDB>(LEXER)
