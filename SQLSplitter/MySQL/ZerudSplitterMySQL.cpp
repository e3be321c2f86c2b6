#include "SQLSplitter/DialectSplitters.h"

std::unique_ptr<ZerudSplitter> newMySQLSplitter() {
    return nullptr;
}
