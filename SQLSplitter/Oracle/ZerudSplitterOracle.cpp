#include "SQLSplitter/DialectSplitters.h"

std::unique_ptr<ZerudSplitter> newOracleSplitter() {
    return nullptr;
}
