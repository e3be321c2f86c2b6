#pragma once

#include "grammars/common/CommonLandmarks.h"
#include "grammars/postgresql/WordSets.h"

namespace postgresql {

/** Classifies PostgreSQL's contextual keywords by their neighbours. Even UPDATE and SET may be names. */
class Landmarks final : public CommonLandmarks {
public:
    Landmarks() : CommonLandmarks(Words) {}

private:
    void classify(Word &word) override;
    bool beginsStatement(const Word &word) const override;

    void classifyWith(Word &with) const;
    void classifyInFrom(Word &word) const;
    bool beginsDml(const Word &word) const;
    bool beginsUpdate(const Word &word) const;
    bool beginsInsertOrDelete(const Word &word) const;
};

/** True at the name in a label, `outer>>`, given that `<<` precedes it. */
inline bool isLabelName(const Word &word) {
    return word.is(IDENT) && word.next().is(RSHIFT);
}

/** How many words after `first`, where the target of an UPDATE begins, its SET is: `ONLY s.t AS x SET`. -1 if none. */
int distanceToSet(const Word &first);

} // namespace postgresql
