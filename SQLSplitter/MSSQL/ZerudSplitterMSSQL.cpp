#include "SQLSplitter/DialectSplitters.h"

std::unique_ptr<ZerudSplitter> newMSSQLSplitter() {
    return nullptr;
}
