#include "SQLSplitter/Oracle/SlashOwner.h"

void SlashOwner::checkStatement(const ProgramUnit &statement, size_t index) {
    switch (statement.kind()) {
    case ProgramUnit::StoredUnit:
        firstUnit = firstUnitAfterSQL = index;
        break;
    case ProgramUnit::Block:
        firstUnit = firstUnit.value_or(index);
        firstUnitAfterSQL = firstUnitAfterSQL.value_or(index);
        break;
    case ProgramUnit::SQL:
        firstUnitAfterSQL.reset();
        break;
    case ProgramUnit::UnmatchedEnd:
        firstUnitAfterSQL = firstUnit;
        break;
    case ProgramUnit::Empty:
    case ProgramUnit::Other:
        break;
    }
}

std::optional<size_t> SlashOwner::find(const ProgramUnit &statement) const {
    ProgramUnit::Kind kind = statement.kind();
    if (kind == ProgramUnit::StoredUnit || kind == ProgramUnit::SQL)
        return std::nullopt;
    return kind == ProgramUnit::Block ? firstUnitAfterSQL : firstUnit;
}
