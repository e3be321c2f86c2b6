#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/snowflake/WordSets.h"

namespace snowflake {

/** Classifies by their neighbours the keywords specific to Snowflake, and those that Snowflake allows as names. */
class Landmarks final : public CommonLandmarks {
public:
    Landmarks() : CommonLandmarks(Words) {}

private:
    void classify(Word &word) override;
    void markStatement(Word &word) override;

    bool isName(const Word &word) const;
    bool isJoinWordUsedAsName(const Word &word) const;
    bool isCaseWordUsedAsName(const Word &word) const;
    bool isWholeItemOrAlias(const Word &word) const;
    bool isAfterOperand(const Word &word) const;
    bool isKeyword(const Word &word) const;
    bool beginsBranch(const Word &word) const;
    bool isInsideOtherClause(const Word &word) const;
};

} // namespace snowflake
