#include "SQLSplitter/DialectSplitters.h"

std::unique_ptr<ZerudSplitter> newSnowflakeSplitter() {
    return nullptr;
}
