#pragma once

#include <forward_list>
#include <memory>

#include "frame/AnswerRecords.h"
#include "frame/model/ParameterCreateStmt.h"

/**
 * The outline of one stored program or block. It owns all its records side by side, so that neither building nor
 * freeing it needs more stack for a deeper one.
 */
class Outline {
public:
    /**
     * Outlines `block` of the text that has `length` characters from `start` on. `blockCounter` numbers the blocks
     * inside, which have no names of their own.
     */
    Outline(const CompoundStmt &block, const char *start, uint64_t length, uint32_t &blockCounter);

    /** What the host gets; it lives as long as this object. */
    CompoundStmtIdent *root() const { return outermost; }

private:
    /** A record with the lists that it points to. */
    struct Record : CompoundStmtIdent {
        std::vector<VariableIdent *> parameterList, variableList;
        std::vector<CompoundStmtIdent *> programList, blockList;
        Record *outer = nullptr;
    };

    /** A new record for `block`, without the programs and blocks inside it. */
    Record &buildOutline(const CompoundStmt &block, Record *outer);
    void addPlace(const CompoundStmt &block, Record &record) const;
    void addProgram(const ParameterCreateStmt &program, Record &record);
    void addVariables(const std::vector<Owned<VariableInfo>> &declared, std::vector<VariableIdent *> &list);

    /** A copy that stays with this object; null for an empty text. */
    const char *keep(std::string_view text);
    int64_t offsetOf(const char *place) const;

    const char *const start;
    const uint64_t length;
    std::forward_list<Record> records;
    std::forward_list<VariableIdent> variables;
    std::vector<std::unique_ptr<char[]>> texts;
    CompoundStmtIdent *outermost = nullptr;
};
