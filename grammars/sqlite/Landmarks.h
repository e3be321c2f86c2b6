#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/sqlite/WordSets.h"

namespace sqlite {

/** What the words of SQLite mean by their neighbours. Many that other servers keep for themselves are names here. */
class Landmarks final : public CommonLandmarks {
public:
    Landmarks() : CommonLandmarks(Words) {}

private:
    void classify(Word &word) override;
    bool beginsStatement(const Word &word) const override;

    bool isKeyword(const Word &word) const;
    bool inTriggerHead() const;
    bool beginsTriggerBlock(const Word &begin) const;
};

} // namespace sqlite
