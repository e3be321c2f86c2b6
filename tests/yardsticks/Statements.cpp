#include "tests/yardsticks/Statements.h"

#include <algorithm>
#include <filesystem>

const std::vector<Case> &collectedStatements() {
    static const std::vector<Case> all = [] {
        std::vector<std::filesystem::path> files;
        for (const auto &entry : std::filesystem::recursive_directory_iterator(TESTS "/statements")) {
            if (entry.path().extension() == ".txt")
                files.push_back(entry.path());
        }
        std::sort(files.begin(), files.end());
        std::vector<Case> found;
        for (const auto &file : files) {
            for (Case &statement : readCases(file))
                found.push_back(std::move(statement));
        }
        return found;
    }();
    return all;
}

static bool isWord(char c) {
    return isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '$';
}

size_t skipBlanks(const std::string &sql, size_t from) {
    while (from < sql.size()) {
        if (isspace(static_cast<unsigned char>(sql[from])))
            ++from;
        else if (sql[from] == '#' || sql.compare(from, 3, "-- ") == 0)
            from = std::min(sql.find('\n', from), sql.size());
        else if (sql.compare(from, 2, "/*") == 0)
            from = std::min(sql.find("*/", from), sql.size() - 2) + 2;
        else
            break;
    }
    return from;
}

size_t endOfToken(const std::string &sql, size_t from) {
    const char first = sql[from++];
    if (first == '\'' || first == '"' || first == '`') {
        while (from < sql.size() && sql[from] != first)
            from += sql[from] == '\\' ? 2 : 1;
        return std::min(from + 1, sql.size());
    }
    while (isWord(first) && from < sql.size() && isWord(sql[from]))
        ++from;
    return from;
}
