#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/mssql/StatementStarts.h"

namespace mssql {

/** What the words that only SQL Server has mean by their neighbours. */
class Landmarks final : public CommonLandmarks {
public:
    Landmarks() : CommonLandmarks(Words) {}

private:
    void tell(Word &word) override;

    /** The first words of statements are marked by `tell`, as labels and WITH are. */
    bool beginsStatement(const Word &) const override { return false; }

    void tellKeyword(Word &word);
    void tellStarter(Word &word);
    void tellWith(Word &with);
    void tellFor(Word &word);
    bool beginsThrow(const Word &word) const;
    bool beginsQueryStatement(const Word &open) const;
    bool mayEndStatement(const Word &word) const;
    bool beginsOutput(const Word &word) const;
    bool standsForName(const Word &word) const;
    bool goesOnWithBlock(const Word &word) const;

    StatementStarts starts;
    bool batchLacksEnd = false;
};

} // namespace mssql
