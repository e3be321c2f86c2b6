#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/mysql/WordSets.h"

namespace mysql {

/** Classifies the keywords that are specific to MySQL by their neighbours. */
class Landmarks final : public CommonLandmarks {
public:
    Landmarks() : CommonLandmarks(Words) {}

private:
    void classify(Word &word) override;
    bool beginsStatement(const Word &word) const override;
};

} // namespace mysql
