#include "frame/queries/Outline.h"

#include <algorithm>

#include "frame/model/ParameterCreateStmt.h"
#include "frame/queries/Records.h"

/** The first character of an object's name, its qualifiers included; null when it has none. */
static const char *firstCharacter(const CodeObj &object) {
    return object.parts.empty() ? object.nameText().data() : object.parts.front()->text.data();
}

static void addVariables(const std::vector<Owned<VariableInfo>> &variables, const OutlinedText &text,
                         std::vector<VariableIdent *> &outlined) {
    for (const VariableInfo *variable : variables) {
        auto record = new VariableIdent;
        outlined.push_back(record);
        record->qualifier = copyNonEmpty(variable->lastPartText());
        record->name = copyNonEmpty(variable->nameText());
        record->typeText = copyNonEmpty(variable->dataType);
        if (const char *place = firstCharacter(*variable))
            record->position = text.offsetOf(place);
    }
}

static void addPlace(const CompoundStmt &block, const OutlinedText &text, CompoundStmtIdent &outline) {
    if (block.start == nullptr)
        return;
    // A block still being written reaches to the end of the text.
    bool isOpen = block.end == nullptr || block.end == CodeScope::OpenEnd;
    outline.position = text.offsetOf(block.start);
    outline.end = isOpen ? static_cast<int64_t>(text.length) - 1 : text.offsetOf(block.end);
    if (block.bodyStart == nullptr)
        return;
    bool isBodyOpen = block.bodyEnd == nullptr || block.bodyEnd == CodeScope::OpenEnd;
    outline.bodyStart = text.offsetOf(block.bodyStart);
    outline.bodyEnd = isBodyOpen ? outline.end : text.offsetOf(block.bodyEnd);
}

static void addProgram(const ParameterCreateStmt &program, const OutlinedText &text, CompoundStmtIdent &outline) {
    static constexpr int Kinds[] = {
        CompoundStmtIdent::Program, // Unset
        CompoundStmtIdent::Procedure, CompoundStmtIdent::Function, CompoundStmtIdent::Package,
        CompoundStmtIdent::Type,      CompoundStmtIdent::Trigger,
    };
    outline.name = copyNonEmpty(program.nameText());
    outline.qualifier = copyNonEmpty(program.lastPartText());
    outline.typeText = copyNonEmpty(program.returnType);
    outline.kind = Kinds[static_cast<int>(program.programKind)];
    if (const char *place = firstCharacter(program))
        outline.position = text.offsetOf(place);
    addVariables(program.parameters, text, outline.parameters);
}

static CompoundStmtIdent &newRecord(std::vector<CompoundStmtIdent *> &records) {
    records.push_back(new CompoundStmtIdent);
    return *records.back();
}

void buildOutline(const CompoundStmt &block, const OutlinedText &text, uint32_t &blockCounter,
                  CompoundStmtIdent &outline) {
    outline.kind = CompoundStmtIdent::Block;
    addPlace(block, text, outline);
    addVariables(block.variables, text, outline.variables);
    for (const CodeScope *child : block.children) {
        auto inner = as<CompoundStmt>(child);
        if (inner == nullptr)
            continue;
        bool isProgram = as<ParameterCreateStmt>(inner) != nullptr;
        CompoundStmtIdent &record = newRecord(isProgram ? outline.programs : outline.blocks);
        if (!isProgram)
            record.name = copyNonEmpty("orv_block_" + std::to_string(blockCounter++));
        buildOutline(*inner, text, blockCounter, record);
        outline.end = std::max(outline.end, record.end);
    }
    if (auto program = as<ParameterCreateStmt>(&block))
        addProgram(*program, text, outline);
}
