#include "frame/ParseDriver.h"

std::unique_ptr<ParseDriver> newMySQLDriver() {
    return nullptr;
}
