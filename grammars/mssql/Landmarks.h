#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/mssql/StatementStarts.h"

namespace mssql {

/** What the words that only SQL Server has mean by their neighbours. */
class Landmarks final : public CommonLandmarks {
public:
    Landmarks() : CommonLandmarks(Words) {}

private:
    void classify(Word &word) override;

    /** The first words of statements are marked by `tell`, as labels and WITH are. */
    bool beginsStatement(const Word &) const override { return false; }

    void classifyKeyword(Word &word);
    void classifyStarter(Word &word);
    void classifyWith(Word &with);
    void classifyFor(Word &word);
    bool beginsThrow(const Word &word) const;
    bool beginsQueryStatement(const Word &open) const;
    bool mayEndStatement(const Word &word) const;
    bool beginsOutput(const Word &word) const;
    bool standsForName(const Word &word) const;
    bool continuesBlock(const Word &word) const;

    StatementStarts starts;
    bool batchLacksEnd = false;
};

} // namespace mssql
