#include "SQLSplitter/DialectSplitters.h"

std::unique_ptr<ZerudSplitter> newMongoDBSplitter() {
    return nullptr;
}
