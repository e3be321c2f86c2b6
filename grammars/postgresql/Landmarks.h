#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/postgresql/WordSets.h"

namespace postgresql {

/** What the words of PostgreSQL mean by their neighbours. It reserves few: even UPDATE and SET may be names. */
class Landmarks final : public CommonLandmarks {
public:
    Landmarks() : CommonLandmarks(Words) {}

private:
    void classify(Word &word) override;
    bool beginsStatement(const Word &word) const override;

    void classifyWith(Word &with) const;
    void classifyInFrom(Word &word) const;
    bool beginsDml(const Word &word) const;
    bool beginsAssignment(const Word &word) const;
    bool beginsNextQuery(const Word &with) const;
};

/** The SET after the table that `first` begins, as in `ONLY s.t AS x SET`; null when none stands there. */
const Word *setAfterTarget(const Word &first);

} // namespace postgresql
