#include "SQLSplitter/DialectSplitters.h"

std::unique_ptr<ZerudSplitter> newPostgreSQLSplitter() {
    return nullptr;
}
