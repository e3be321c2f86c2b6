#pragma once

#include "frame/AnswerRecords.h"
#include "frame/model/CompoundStmt.h"

/** The text that the positions of an outline count in. */
struct OutlinedText {
    const char *start;
    uint64_t length;

    int64_t offsetOf(const char *place) const { return place - start; }
};

/**
 * Fills `outline`, a new record, with `block` and everything inside it. `blockCounter` numbers the blocks inside, which
 * have no names of their own.
 */
void buildOutline(const CompoundStmt &block, const OutlinedText &text, uint32_t &blockCounter,
                  CompoundStmtIdent &outline);
