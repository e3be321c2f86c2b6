#pragma once

#include <forward_list>
#include <memory>

#include "frame/AnswerRecords.h"
#include "frame/model/ParameterCreateStmt.h"

/**
 * The outline of one stored program or block. It owns all of its records in flat lists, so building and freeing it take
 * constant stack space at any depth of nesting.
 */
class Outline {
public:
    /**
     * Builds the outline of `block`. `start` and `length` describe the parsed text. `blockCounter` supplies the numbers
     * for the generated names of nested blocks.
     */
    Outline(const CompoundStmt &block, const char *start, uint64_t length, uint32_t &blockCounter);

    /** Returns the record for the host, which lives as long as this object. */
    CompoundStmtIdent *root() const { return outermost; }

private:
    /** A record together with the lists that it points to. */
    struct Record : CompoundStmtIdent {
        std::vector<VariableIdent *> parameterList, variableList;
        std::vector<CompoundStmtIdent *> programList, blockList;
        Record *outer = nullptr;
    };

    /** Creates the record for `block`, without its nested programs and blocks. */
    Record &buildOutline(const CompoundStmt &block, Record *outer);
    void addRange(const CompoundStmt &block, Record &record) const;
    void addProgram(const ParameterCreateStmt &program, Record &record);
    void addVariables(const std::vector<Owned<VariableInfo>> &declared, std::vector<VariableIdent *> &list);

    /** Returns a copy of `text` that this object owns, or null if `text` is empty. */
    const char *keep(std::string_view text);
    int64_t offsetOf(const char *position) const;

    const char *const start;
    const uint64_t length;
    std::forward_list<Record> records;
    std::forward_list<VariableIdent> variables;
    std::vector<std::unique_ptr<char[]>> texts;
    CompoundStmtIdent *outermost = nullptr;
};
