#include "tests/properties/EachDialect.h"

#include <algorithm>
#include <filesystem>
#include <set>

static std::vector<const Dialect *> allDialects() {
    std::vector<const Dialect *> dialects;
    for (const Dialect &dialect : Dialect::all())
        dialects.push_back(&dialect);
    return dialects;
}

INSTANTIATE_TEST_SUITE_P(Each, Properties, testing::ValuesIn(allDialects()),
                         [](const auto &info) { return info.param->name; });

std::vector<Case> Properties::collectedStatements() const {
    std::set<std::filesystem::path> files;
    for (const auto &entry : std::filesystem::recursive_directory_iterator(TESTS "/statements")) {
        if (entry.path().extension() == ".txt")
            files.insert(entry.path());
    }
    std::vector<Case> found;
    for (const auto &file : files) {
        for (const Case &written : readCases(file)) {
            for (const Case &statement : written.inEachDialect()) {
                if (statement.dialect == GetParam()->kind)
                    found.push_back(statement);
            }
        }
    }
    return found;
}
