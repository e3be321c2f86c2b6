#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/sqlite/WordSets.h"

namespace sqlite {

/** Classifies SQLite's keywords by their neighbours. Many words that other servers reserve can be names in SQLite. */
class Landmarks final : public CommonLandmarks {
public:
    Landmarks() : CommonLandmarks(Words) {}

private:
    void classify(Word &word) override;
    bool beginsStatement(const Word &word) const override;

    bool isKeyword(const Word &word) const;
    bool inTriggerHeader() const;
    bool beginsTriggerBlock(const Word &begin) const;
};

} // namespace sqlite
