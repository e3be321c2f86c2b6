#include "SQLSplitter/Oracle/SlashOwner.h"

void SlashOwner::checkStatement(const ProgramUnit &statement, size_t index) {
    switch (statement.kind()) {
    case ProgramUnit::Created:
        firstUnit = firstUnitBehindSQL = index;
        break;
    case ProgramUnit::Block:
        firstUnit = firstUnit.value_or(index);
        firstUnitBehindSQL = firstUnitBehindSQL.value_or(index);
        break;
    case ProgramUnit::SQL:
        firstUnitBehindSQL.reset();
        break;
    case ProgramUnit::SpareEnd:
        firstUnitBehindSQL = firstUnit;
        break;
    case ProgramUnit::Empty:
    case ProgramUnit::Other:
        break;
    }
}

std::optional<size_t> SlashOwner::find(const ProgramUnit &statement) const {
    ProgramUnit::Kind kind = statement.kind();
    if (kind == ProgramUnit::Created || kind == ProgramUnit::SQL)
        return std::nullopt;
    return kind == ProgramUnit::Block ? firstUnitBehindSQL : firstUnit;
}
