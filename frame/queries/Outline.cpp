#include "frame/queries/Outline.h"

#include <algorithm>

#include "frame/queries/Records.h"

/** Returns the first character of an object's qualified name, or null if the object has no name. */
static const char *firstCharacter(const CodeObj &object) {
    return object.parts.empty() ? object.nameText().data() : object.parts.front()->text.data();
}

Outline::Outline(const CompoundStmt &block, const char *start, uint64_t length, uint32_t &blockCounter)
    : start(start), length(length) {
    struct Pending {
        const CompoundStmt *block;
        Record *outer;
        bool isStatement;
    };
    std::vector<Pending> pending{{&block, nullptr, /*isStatement=*/false}};
    while (!pending.empty()) {
        const Pending next = pending.back();
        pending.pop_back();
        Record &record = buildOutline(*next.block, next.outer);
        if (next.outer == nullptr)
            outermost = &record;
        else
            (next.isStatement ? next.outer->blockList : next.outer->programList).push_back(&record);
        if (next.isStatement)
            record.name = keep("orv_block_" + std::to_string(blockCounter++));
        if (auto program = as<ParameterCreateStmt>(next.block))
            addProgram(*program, record);

        size_t before = pending.size();
        for (const CompoundStmt *program : next.block->programs)
            pending.push_back({program, &record, /*isStatement=*/false});
        for (const CodeScope *statement : next.block->statements) {
            if (auto inner = as<CompoundStmt>(statement))
                pending.push_back({inner, &record, /*isStatement=*/true});
        }
        std::reverse(pending.begin() + before, pending.end());
    }
    // Extend each record to the end of any unclosed block in it. `records` lists inner records before outer ones.
    for (const Record &record : records) {
        if (record.outer != nullptr && record.outer->end != 0)
            record.outer->end = std::max(record.outer->end, record.end);
    }
}

Outline::Record &Outline::buildOutline(const CompoundStmt &block, Record *outer) {
    Record &record = records.emplace_front();
    record.outer = outer;
    record.parameters = &record.parameterList;
    record.variables = &record.variableList;
    record.programs = &record.programList;
    record.blocks = &record.blockList;
    record.kind = CompoundStmtIdent::Block;
    addRange(block, record);
    addVariables(block.variables, record.variableList);
    return record;
}

void Outline::addRange(const CompoundStmt &block, Record &record) const {
    if (block.start != nullptr && block.end != nullptr) {
        record.position = offsetOf(block.start);
        record.end = offsetOf(block.end);
    }
    if (block.bodyStart != nullptr && block.bodyEnd != nullptr) {
        record.bodyStart = offsetOf(block.bodyStart);
        record.bodyEnd = offsetOf(block.bodyEnd);
    }
}

void Outline::addProgram(const ParameterCreateStmt &program, Record &record) {
    static constexpr int Kinds[] = {
        CompoundStmtIdent::Program, // Unset
        CompoundStmtIdent::Procedure, CompoundStmtIdent::Function, CompoundStmtIdent::Package,
        CompoundStmtIdent::Type,      CompoundStmtIdent::Trigger,
    };
    record.name = keep(program.nameText());
    record.qualifier = keep(program.lastPartText());
    record.typeText = keep(program.returnType);
    record.kind = Kinds[static_cast<int>(program.programKind)];
    if (const char *position = firstCharacter(program))
        record.position = offsetOf(position);
    if (program.outlineEnd != nullptr)
        record.end = offsetOf(program.outlineEnd);
    addVariables(program.parameters, record.parameterList);
}

void Outline::addVariables(const std::vector<Owned<VariableInfo>> &declared, std::vector<VariableIdent *> &list) {
    for (const VariableInfo *variable : declared) {
        VariableIdent &record = variables.emplace_front();
        list.push_back(&record);
        record.qualifier = keep(variable->lastPartText());
        record.name = keep(variable->nameText());
        record.typeText = keep(variable->dataType);
        // An unnamed parameter gets the position of its type.
        if (const char *position = variable->name ? firstCharacter(*variable) : variable->dataType.data())
            record.position = offsetOf(position);
    }
}

const char *Outline::keep(std::string_view text) {
    return text.empty() ? nullptr : texts.emplace_back(copyNonEmpty(text)).get();
}

int64_t Outline::offsetOf(const char *position) const {
    // An unclosed block extends to the end of the text.
    return position == CodeScope::OpenEnd ? static_cast<int64_t>(length) - 1 : position - start;
}
