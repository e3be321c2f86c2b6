#include "SQLSplitter/DialectSplitters.h"

std::unique_ptr<ZerudSplitter> newRedisSplitter() {
    return nullptr;
}
