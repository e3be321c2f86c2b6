#pragma once

#include "SQLSplitter/DialectSplitter.h"
#include "SQLSplitter/Snowflake/ScriptingBlock.h"

class ZerudSplitterSnowflake final : public DialectSplitter<ScriptingBlock> {
public:
    ZerudSplitterSnowflake() : DialectSplitter(ConnSnowflake) {}

private:
    void cutStatements(const char *text, uint64_t length, uint64_t offset) override;
};

#define QUARNSPLITTER splitterOf<ZerudSplitterSnowflake>(LEXER)
