#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/snowflake/WordSets.h"

namespace snowflake {

/** What the words that only Snowflake has mean by their neighbours, and those that only it lets be names. */
class Landmarks final : public CommonLandmarks {
public:
    Landmarks() : CommonLandmarks(Words) {}

private:
    void classify(Word &word) override;
    bool beginsStatement(const Word &word) const override;

    bool isName(const Word &word) const;
    bool isApartFromCase(const Word &word) const;
    bool isAfterOperand(const Word &word) const;
    bool isKeyword(const Word &word) const;
    bool beginsBranch(const Word &word) const;
    bool beginsNothing(const Word &word) const;
};

} // namespace snowflake
